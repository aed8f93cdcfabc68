import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, ScreenBox } from 'app/design-system';
import { BackButton } from 'app/design-system/header/HeaderButton';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import appLabels from 'app/design-system/labels/appLabels';
import { Haptick } from 'app/design-system/touchable/Haptick';
import { NewPinPad } from 'app/lock/ui/NewPinPad';
import { PinPad } from 'app/lock/ui/PinPad';
import { useNewPin } from 'app/lock/ui/useNewPin';
import { passwordModule, walletModule } from 'app/wallets/walletModule';
import { useState } from 'react';

const label = appLabels.changePinCode;
const TEXTS = [
  { title: label.step2Title, description: label.step2Message },
  { title: label.step3Title, description: label.step3Message },
] as const;
const VERDICT_MS = 200;

/** Asks for the PIN in force, and then twice for a new one. Until the end the old one stays. */
export function ChangePinCode() {
  const navigation = useCompositedMainNavigation();
  const [oldPin, setOldPin] = useState<string>();
  const check = async (pin: string) => {
    if (!(await walletModule.isValidPasscode(pin))) {
      Haptick.tremble();
      throw new Error('Wrong PIN');
    }
    setOldPin(pin);
  };
  return (
    <ScreenBox>
      {oldPin === undefined ? (
        <>
          <Header onBack={() => navigation.goBack()} />
          <PinPad check={check} />
        </>
      ) : (
        <NewPin oldPin={oldPin} onBack={() => setOldPin(undefined)} />
      )}
    </ScreenBox>
  );
}

function Header({ onBack }: { onBack: () => void }) {
  const navigation = useCompositedMainNavigation();
  return (
    <TopHeader
      prefixButton={<BackButton onPress={onBack} />}
      suffixButton={
        <Button variant="plain-no-padding" onPress={() => navigation.popTo('SecurityAndPrivacy')}>
          {label.cancelBtn}
        </Button>
      }
    />
  );
}

function NewPin({ oldPin, onBack }: { oldPin: string; onBack: () => void }) {
  const navigation = useCompositedMainNavigation();
  const change = async (newPin: string) => {
    await passwordModule.changePasscode(oldPin, newPin);
    trackClick(TrackingCategory.Settings, 'Change Pin Code Successfully');
    Toast.arise({ content: label.changed, intent: 'success' });
    navigation.popTo('SecurityAndPrivacy');
  };
  const entry = useNewPin(
    newPin =>
      change(newPin).catch(error => {
        Toast.arise({ content: appLabels.common.errorMessage });
        throw error;
      }),
    { verdictMs: VERDICT_MS },
  );
  return (
    <>
      <Header onBack={entry.isConfirming ? entry.startOver : onBack} />
      <NewPinPad entry={entry} texts={TEXTS} error={appLabels.enterPINCode.confirmNotMatch} />
    </>
  );
}
