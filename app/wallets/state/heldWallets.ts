import { store } from 'app/core/store/access';
import { walletsMatched } from 'app/core/store/walletEvents';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { LockedError } from 'kits/wallet';
import { toRecords, type WalletRecords } from '../rules/toRecords';
import { walletModule } from '../walletModule';
import { findMpcWallet } from '../ziveder/mpcWallets';
import { setBackupShareFailed, setDeletionOpen } from './authSlice';
import { selectRecords } from './selectWallets';

/** Updates the Redux store's list of wallets to those that the unlocked wallet module holds. */
export const matchWallets = () => (dispatch: AppDispatch, getState: () => RootState) => {
  // A locked module lists nothing: every wallet would seem to be gone.
  if (walletModule.isLocked) throw new LockedError();
  const states = walletModule.getWallets().map(wallet => wallet.getState());
  const known = selectRecords(getState());
  dispatch(restoreMarks(known));
  dispatch(walletsMatched(toRecords(states, known)));
};

/**
 * Copies two flags from the Ziveder wallet's own record to the Redux store: the account's deletion has to be cancelled,
 * and the backup is missing. It only sets flags, and never clears one. If another device has requested the deletion,
 * the record doesn't say so, and the deletion goes on: the user may want it.
 */
export const restoreMarks = (known: WalletRecords) => (dispatch: AppDispatch) => {
  const wallet = findMpcWallet()?.getState();
  if (!wallet) return;
  const isListed = known.wallets.some(({ id }) => id === wallet.walletId);
  if (wallet.isDeletionOpen) dispatch(setDeletionOpen(true));
  // Records of earlier versions lack `isBackupMissing`. If the Redux store has lost the wallet, it has lost its own
  // flag, too. Then the backup counts as missing until `checkSession` finds it.
  if (wallet.isBackupMissing ?? !isListed) dispatch(setBackupShareFailed(true));
};

/** The addresses of all wallets, the current one first. Empty if there is no current account. */
export async function getAllAddresses(): Promise<string[]> {
  const accounts = await walletModule.getAccounts();
  const current = store.getState().auth.currentAccount?.address;
  if (!current) {
    Log.warn('currentAccount is not available');
    return [];
  }
  return [...new Set([current, ...accounts.map(({ address }) => address)])];
}
