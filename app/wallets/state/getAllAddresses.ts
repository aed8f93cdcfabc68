import { store } from 'app/core/store/access';
import { walletModule } from '../walletModule';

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
