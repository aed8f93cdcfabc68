/*
 * Gives the caller a function that reports the click and then takes one of three ways. A reached
 * limit shows a dialog, whatever the type is. The type 'add' creates the wallet at once behind an
 * overlay, and any other type, also a missing one, opens the set-up step.
 */
import { rootNavigate } from 'app/core/navigation/rootNavigate';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { useAppDispatch } from 'app/core/store/hooks';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { addNewWallet } from 'app/wallets/state/addWallets';
import { useCheckWalletLimit } from 'app/wallets/ui/useCheckWalletLimit';
import { showReachLimitSeedsDialog } from 'app/wallets/ui/walletDialogs';
import { useBehindOverlay } from './useBehindOverlay';
import { useOpenWalletSetup } from './useOpenWalletSetup';

/**
 * Creates a wallet with a new phrase: a first one by way of the set-up step, a further one at once,
 * since the device has its PIN.
 */
export function useCreateSeedWallet(type: 'new' | 'add' | undefined) {
  const dispatch = useAppDispatch();
  const runBehindOverlay = useBehindOverlay();
  const openWalletSetup = useOpenWalletSetup();
  const { seedsReachLimit } = useCheckWalletLimit();

  const addWallet = async () => {
    try {
      // `unwrap` turns a failed action into an exception. Without it, the completion screen would
      // open after a failure too.
      await dispatch(addNewWallet({})).unwrap();
      rootNavigate('SetupCompleted', { type: 'createSeed' });
    } catch (error) {
      Toast.arise({ content: toMessage(error), intent: 'danger' });
    }
  };

  return async (): Promise<void> => {
    // Sent before the limit is checked, so clicks that only lead to the dialog are counted as
    // well.
    trackingManager.sendEvent(
      TrackingActionType.Click,
      TrackingCategory.Onboarding,
      'Recovery Phrase',
    );
    if (seedsReachLimit) showReachLimitSeedsDialog();
    else if (type === 'add') await runBehindOverlay(addWallet);
    else await openWalletSetup({ onboardingMode: OnBoardingMode.CREATE, type: 'create_wallet' });
  };
}

/**
 * A text that isn't empty is shown as it is, and an `Error` gives its message. An empty text, an
 * empty message or any other value leads to the general text with "(2)" after it.
 */
function toMessage(error: unknown): string {
  if (typeof error === 'string' && error) return error;
  return (error instanceof Error && error.message) || `${commonLabel.errorMessage} (2)`;
}
