import { View } from 'app/design-system';
import { Overlay } from 'app/design-system/overlay/Overlay';
import { ModalLayer } from 'app/design-system/sheet/ModalLayer';
import { useEffect, useState } from 'react';
import { LoadingSign } from './LoadingSign';

/** What is over by then, such as the check of a PIN, isn't held up by a sign that would only flash. */
const SIGN_DELAY_MS = 100;

/** Takes every touch from the first moment on. */
export function LoadingOverlay({ message }: { message: string }) {
  const [hasSign, setHasSign] = useState(false);
  useEffect(() => {
    const timer = setTimeout(setHasSign, SIGN_DELAY_MS, true);
    return () => clearTimeout(timer);
  }, []);
  return (
    <Overlay>
      <ModalLayer>
        <View flex={1}>{hasSign && <LoadingSign message={message} />}</View>
      </ModalLayer>
    </Overlay>
  );
}
