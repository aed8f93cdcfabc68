import { useSetAppLoading } from 'app/core/loading/useAppLoading';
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
import { useOpenWalletSetup } from './useOpenWalletSetup';

/**
 * Creates a wallet with a new phrase: a first one by way of the set-up step, a further one at once,
 * since the device has its PIN.
 */
export function useCreateSeedWallet(type: 'new' | 'add' | undefined) {
  const dispatch = useAppDispatch();
  const setLoading = useSetAppLoading();
  const openWalletSetup = useOpenWalletSetup();
  const { seedsReachLimit } = useCheckWalletLimit();

  const addWallet = async () => {
    setLoading(true);
    try {
      await dispatch(addNewWallet({})).unwrap();
      rootNavigate('SetupCompleted', { type: 'createSeed' });
    } catch (error) {
      Toast.arise({ content: toMessage(error), intent: 'danger' });
    } finally {
      setLoading(false);
    }
  };

  return async (): Promise<void> => {
    trackingManager.sendEvent(
      TrackingActionType.Click,
      TrackingCategory.Onboarding,
      'Recovery Phrase',
    );
    if (seedsReachLimit) showReachLimitSeedsDialog();
    else if (type === 'add') await addWallet();
    else await openWalletSetup({ onboardingMode: OnBoardingMode.CREATE, type: 'create_wallet' });
  };
}

function toMessage(error: unknown): string {
  if (typeof error === 'string' && error) return error;
  return (error instanceof Error && error.message) || `${commonLabel.errorMessage} (2)`;
}
