import type { RootState } from 'app/shell/store/store';
import { selectAllWallets, selectHasWallet } from 'app/wallets/state/selectWallets';

/**
 * A first wallet wipes the device and replaces its PIN. This stands in the way while the app knows of
 * any wallet, also one whose record could not be read.
 */
export function requireFreshDevice(state: RootState): void {
  if (selectHasWallet(state) || selectAllWallets(state).length > 0) {
    throw new Error('This device holds a wallet already');
  }
}
