import { ScreenBox } from 'app/design-system';
import { areWalletsMissing } from 'app/wallets/state/areWalletsMissing';
import { useEffect, useState } from 'react';
import { BlurPlusBackground } from './BlurPlusBackground';
import { PinPad } from './PinPad';
import { ResetAppButton } from './ResetAppButton';
import { useOpenWithPin } from './useOpenWithPin';

export function PinUnlock() {
  const open = useOpenWithPin('Unlock With Pincode');
  const [isBeyondPin, setBeyondPin] = useState(false);

  // On a phone restored from a backup no PIN opens the app: only then is there another way out.
  useEffect(() => {
    areWalletsMissing().then(setBeyondPin, error => Log.error('areWalletsMissing', error));
  }, []);

  return (
    <ScreenBox backwardLayers={<BlurPlusBackground />}>
      {isBeyondPin && <ResetAppButton />}
      <PinPad check={open} />
    </ScreenBox>
  );
}
