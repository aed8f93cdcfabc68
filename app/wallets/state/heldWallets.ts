import { store } from 'app/core/store/access';
import { walletsMatched } from 'app/core/store/walletEvents';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { LockedError } from 'kits/wallet';
import { toRecords } from '../rules/toRecords';
import { walletModule } from '../walletModule';
import { selectRecords } from './selectWallets';

/** Brings the list of wallets in line with those that the unlocked wallet module holds. */
export const matchWallets = () => (dispatch: AppDispatch, getState: () => RootState) => {
  // A locked module lists nothing: every wallet would seem to be gone.
  if (walletModule.isLocked) throw new LockedError();
  const states = walletModule.getWallets().map(wallet => wallet.getState());
  dispatch(walletsMatched(toRecords(states, selectRecords(getState()))));
};

/** The addresses of all wallets, the current one first; none without a current account. */
export async function getAllAddresses(): Promise<string[]> {
  const accounts = await walletModule.getAccounts();
  const current = store.getState().auth.currentAccount?.address;
  if (!current) {
    Log.warn('currentAccount is not available');
    return [];
  }
  return [...new Set([current, ...accounts.map(({ address }) => address)])];
}
