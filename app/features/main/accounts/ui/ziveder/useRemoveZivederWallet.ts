import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { removeWalletFromList } from 'app/wallets/state/editAccounts';
import { resetWallet } from 'app/wallets/state/removeWallets';
import { selectAllWallets } from 'app/wallets/state/selectWallets';
import { showDeleteAccountAskBackup } from 'app/wallets/ui/walletDialogs';

/** Removes a wallet, and resets the app if it is the last one. Rejects if the wallet is still there. */
export function useRemoveZivederWallet(eventName: string) {
  const dispatch = useAppDispatch();
  const navigation = useCompositedMainNavigation();
  const isLast = useAppSelector(state => selectAllWallets(state).length <= 1);
  return async (walletId: string): Promise<void> => {
    if (isLast) {
      // No navigation: onboarding replaces the home screen automatically.
      await dispatch(resetWallet()).unwrap();
      return;
    }
    const wasCurrent = await dispatch(
      removeWalletFromList({ walletId, nextInherits: true }),
    ).unwrap();
    if (wasCurrent) trackClick(TrackingCategory.Wallet, eventName);
    navigation.popTo('Home', { screen: 'Portfolio' });
  };
}

/**
 * Calls `goOn` at once if the Ziveder wallet has a backup. If not, it first asks whether to make one or to lose the
 * wallet.
 */
export function useBackupFirst() {
  const navigation = useCompositedMainNavigation();
  const isShareLost = useAppSelector(state => state.auth.backupShareFailed);
  const backUp = () => navigation.navigate('SetupRecoveryPassword', { type: 'backup' });
  return (goOn: () => void): void => {
    if (isShareLost) showDeleteAccountAskBackup(backUp, goOn);
    else goOn();
  };
}
