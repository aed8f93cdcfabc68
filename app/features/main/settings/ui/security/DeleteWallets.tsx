/*
 * Leads from a settings row to the deletion of all wallets. A press runs `ask`, which offers a
 * backup first if the backup share failed, and `confirm` then waits for `confirmReset`. Only after
 * that does the swipe sheet open, and its confirmation runs `reset`.
 */
import { ENV } from 'app/core/config/buildConfig';
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { useOneAtATime } from 'app/core/loading/useOneAtATime';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import {
  TrackingActionType,
  TrackingCategory,
  trackClick,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { Text, useBottomSheetModal } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { SwipeToConfirmModal } from 'app/design-system/swipe/SwipeToConfirmModal';
import { sleepAsync } from 'app/design-system/time/waiting';
import { confirmReset } from 'app/lock/AuthService';
import { resetWallet } from 'app/wallets/state/removeWallets';
import { showDeleteWalletAskBackup } from 'app/wallets/ui/walletDialogs';

const texts = appLabels.resetWallet;
/** The alert is gone by then. */
const ALERT_GONE_MS = 50;

/** Deletes all wallets from the device, after a prompt and a swipe. */
export function DeleteWallets() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const runAlone = useOneAtATime();
  const runBehindOverlay = useBehindOverlay();
  const isShareLost = useAppSelector(state => state.auth.backupShareFailed);
  const swipe = useBottomSheetModal();

  const reset = () =>
    runBehindOverlay(async () => {
      // An async thunk's dispatch resolves even if the thunk fails. `unwrap` turns the failure
      // into a rejection, so `runBehindOverlay` doesn't take it for a success.
      await dispatch(resetWallet()).unwrap();
    });
  const confirm = (title?: string) =>
    runAlone(async () => {
      // A refusal ends the flow here, before anything is tracked or shown.
      if (!(await confirmReset(title))) return;
      await sleepAsync(ALERT_GONE_MS);
      trackClick(TrackingCategory.Settings, 'Click On Delete Wallet');
      // The test build has no swipe and deletes within this task. Otherwise the task ends once the
      // sheet is presented, and `swiped` starts the deletion later.
      if (ENV === 'test') await reset();
      else swipe.current?.present();
    });
  // It takes no parameters, so an argument that `onPress` may pass can't become the title of
  // `confirm`.
  const ask = () => {
    if (!isShareLost) return confirm();
    showDeleteWalletAskBackup(
      () => navigation.navigate('SetupRecoveryPassword', { type: 'backup' }),
      () => confirm(texts.titleOther),
    );
  };
  const swiped = () => {
    trackingManager.sendEvent(
      TrackingActionType.Noop,
      TrackingCategory.Settings,
      'Swipe To Delete Wallet',
    );
    return reset();
  };
  return (
    <>
      <OptionItem
        mt="4"
        label={
          <Text variant="body-s-strong" color="text-critical">
            {appLabels.security.deleteWallet}
          </Text>
        }
        onPress={ask}
      />
      <SwipeToConfirmModal
        ref={swipe}
        title={texts.confirmTitle}
        confirmBtn={texts.confirmButton}
        onConfirmed={swiped}
      />
    </>
  );
}
