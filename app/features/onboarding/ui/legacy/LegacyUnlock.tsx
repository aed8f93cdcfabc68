import { useAppDispatch } from 'app/core/store/hooks';
import { showGeneralError } from 'app/core/toast/toasts';
import { Button, ScreenBox, View } from 'app/design-system';
import { FaceId } from 'app/design-system/icons/FaceId';
import appLabels from 'app/design-system/labels/appLabels';
import { PinEntry } from 'app/lock/ui/PinEntry';
import { confirmByAlert } from 'app/platform/alert/confirmByAlert';
import { leaveLegacyWallets } from 'app/wallets/legacy/migrateWalletData';
import { useLegacyUnlock } from './useLegacyUnlock';

const texts = appLabels.legacyUnlock;

/** Has the owner of an older install's wallets open them, which moves them here. */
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

/** The way on for an owner who can't open them any more. */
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
    await dispatch(leaveLegacyWallets())
      .unwrap()
      .catch(() => showGeneralError());
  };
  return (
    // It comes while the owner types: the keys stay where they are.
    <View position="absolute" top={8} alignSelf="center" zIndex={1}>
      <Button variant="plain-monochrome" onPress={() => void leave()}>
        {texts.leave.button}
      </Button>
    </View>
  );
}
