/*
 * Replaces the app's PIN in two stages that share one flag, `isOwner`. A correct current PIN sets
 * the flag, and `NewPin` then takes the place of the first pad. `NewPin` gets the new PIN from
 * `useNewPin` and stores it with `renewPasscode`. The flag lives in component state, so a newly
 * mounted screen starts with the current PIN again.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, ScreenBox } from 'app/design-system';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import appLabels from 'app/design-system/labels/appLabels';
import { NewPinPad } from 'app/lock/ui/NewPinPad';
import { PinPad } from 'app/lock/ui/PinPad';
import { useNewPin } from 'app/lock/ui/useNewPin';
import { walletModule } from 'app/wallets/walletModule';
import { useState } from 'react';

const label = appLabels.changePinCode;
const TEXTS = [
  { title: label.step2Title, description: label.step2Message },
  { title: label.step3Title, description: label.step3Message },
] as const;
const VERDICT_MS = 200;

/** Asks for the current PIN, and then twice for a new one. The current PIN stays valid until the end. */
export function ChangePinCode() {
  const navigation = useCompositedMainNavigation();
  const [isOwner, setOwner] = useState(false);
  const check = async (pin: string) => {
    // Throwing is how `PinPad` learns of a wrong PIN, and it keeps `setOwner` from running.
    if (!(await walletModule.isValidPasscode(pin))) throw new Error('Wrong PIN');
    setOwner(true);
  };
  // Going back from here clears the flag, so the current PIN has to be entered again.
  if (isOwner) return <NewPin onBack={() => setOwner(false)} />;
  return (
    <ScreenBox>
      <Header onBack={() => navigation.goBack()} />
      <PinPad check={check} />
    </ScreenBox>
  );
}

function NewPin({ onBack }: { onBack: () => void }) {
  const navigation = useCompositedMainNavigation();
  const change = async (newPin: string) => {
    // If this rejects, no success is tracked or shown, and the screen stays.
    await walletModule.renewPasscode(newPin);
    trackClick(TrackingCategory.Settings, 'Change Pin Code Successfully');
    Toast.arise({ content: label.changed, intent: 'success' });
    // The user may have left while the PIN was being stored, and `popTo` would then pull them away
    // from another screen.
    if (navigation.isFocused()) navigation.popTo('SecurityAndPrivacy');
  };
  const entry = useNewPin(change, { verdictMs: VERDICT_MS });
  return (
    <ScreenBox>
      <Header onBack={entry.isConfirming ? entry.startOver : onBack} />
      <NewPinPad entry={entry} texts={TEXTS} error={appLabels.enterPINCode.confirmNotMatch} />
    </ScreenBox>
  );
}

function Header({ onBack }: { onBack: () => void }) {
  const navigation = useCompositedMainNavigation();
  return (
    <TopHeader
      onPressPrefixButton={onBack}
      suffixButton={
        <Button variant="plain-no-padding" onPress={() => navigation.popTo('SecurityAndPrivacy')}>
          {label.cancelBtn}
        </Button>
      }
    />
  );
}
