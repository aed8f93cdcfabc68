/*
 * Gives a user whose wallet has no backup yet two ways to go on, both of which end in `goHome`.
 * Retry runs the backup again behind an overlay and goes home once that succeeds, while skip asks
 * for a confirmation first. `goHome` enters the wallet, and the route parameter `type` decides
 * whether it must also navigate.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { rootNavigate } from 'app/core/navigation/rootNavigate';
import type { SharedParams } from 'app/core/navigation/routes';
import { useAppDispatch } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { alert } from 'app/platform/alert';
import { enterZivederWallet, retryBackup } from 'app/wallets/ziveder/state/zivederWallets';
import { UnsafeWalletPicture } from '../drawings/walletPictures';
import { StepScreen } from '../StepScreen';

const texts = appLabels.backupFailed;

/** Shown if a new Ziveder wallet exists, but its backup failed. The user retries, or goes on without a backup. */
export function BackupFailed() {
  const { type } = useRoute<RouteProp<SharedParams, 'BackupFailed'>>().params;
  const dispatch = useAppDispatch();
  const runBehindOverlay = useBehindOverlay();

  const goHome = () => {
    // Both ways out need this dispatch, whatever the `type`. Only the navigation below depends on
    // it.
    dispatch(enterZivederWallet());
    // For "new", the home screen replaces onboarding automatically.
    if (type === 'add') {
      rootNavigate('Main', { screen: 'Home', params: { screen: 'Portfolio' }, pop: true });
    }
  };
  const retry = () => {
    trackClick(TrackingCategory.Onboarding, 'MPC Backup Failed - Retry');
    return runBehindOverlay(async () => {
      // If this rejects, `goHome` is not reached, so the user stays on this screen and can still
      // retry or skip.
      await dispatch(retryBackup());
      goHome();
    });
  };
  const skip = () =>
    alert({
      title: appLabels.common.areYouSure,
      message: texts.skipMessage,
      cancelable: true,
      buttons: [
        {
          text: appLabels.buttons.yes,
          // Only this button leaves the screen. Cancel, or dismissing the alert as `cancelable`
          // permits, changes nothing.
          onPress: () => {
            goHome();
            trackClick(TrackingCategory.Onboarding, 'MPC Backup Failed - Skip');
          },
        },
        { text: appLabels.buttons.cancel, style: 'cancel' },
      ],
    });
  return (
    <StepScreen
      hasWayBack={false}
      Picture={UnsafeWalletPicture}
      title={texts.title}
      description={texts.description}
      footer={
        <>
          <Button onPress={() => void retry()}>{appLabels.buttons.tryAgain}</Button>
          <Button variant="secondary" onPress={skip}>
            {appLabels.buttons.skip}
          </Button>
        </>
      }
    />
  );
}
