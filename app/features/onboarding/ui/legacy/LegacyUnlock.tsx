import { useAppDispatch } from 'app/core/store/hooks';
import { showGeneralError } from 'app/core/toast/toasts';
import { Button, ScreenBox, View } from 'app/design-system';
import { FaceId } from 'app/design-system/icons/FaceId';
import appLabels from 'app/design-system/labels/appLabels';
import { PinEntry } from 'app/lock/ui/PinEntry';
import { confirmByAlert } from 'app/platform/alert/confirmByAlert';
import { skipLegacyWallets } from 'app/wallets/legacy/migrateWalletData';
import { useLegacyUnlock } from './useLegacyUnlock';

const texts = appLabels.legacyUnlock;

/** Asks for the older install's PIN or biometrics, and moves its wallets to this app. */
export function LegacyUnlock() {
  const { hasBiometrics, askBiometrics, mayBeLost, ...entry } = useLegacyUnlock();
  return (
    <ScreenBox edges={['bottom']}>
      {mayBeLost && <LeaveButton />}
      <PinEntry title={texts.title} description={texts.description} {...entry}>
        {hasBiometrics && (
          <Button
            variant="plain-monochrome"
            $iconOnly
            accessibilityLabel={texts.useBiometrics}
            onPress={askBiometrics}
          >
            <FaceId size={32} />
          </Button>
        )}
      </PinEntry>
    </ScreenBox>
  );
}

/** For owners who can't open the older wallets any more: the app goes on as on a new device. */
function LeaveButton() {
  const dispatch = useAppDispatch();
  const leave = async () => {
    const isSure = await confirmByAlert({
      title: texts.leave.title,
      message: texts.leave.message,
      cancel: appLabels.buttons.cancel,
      agree: texts.leave.agree,
    });
    if (!isSure) return;
    await dispatch(skipLegacyWallets())
      .unwrap()
      .catch(() => showGeneralError());
  };
  return (
    // Absolute, because it appears while the user types: the keypad must not move.
    <View position="absolute" top={8} alignSelf="center" zIndex={1}>
      <Button variant="plain-monochrome" onPress={() => void leave()}>
        {texts.leave.button}
      </Button>
    </View>
  );
}
