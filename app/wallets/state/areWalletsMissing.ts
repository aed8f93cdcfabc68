import { store } from 'app/core/store/access';
import { passwordModule, walletModule } from '../walletModule';
import { selectHasWallet } from './selectHasWallet';

/**
 * Whether the app remembers wallets whose keys, or what opens them, aren't on this device. So it is on a phone that was
 * restored from a backup: the credential store stays behind. No PIN opens the app then; a reset
 * and an import of the phrases do.
 */
export const areWalletsMissing = async (): Promise<boolean> =>
  selectHasWallet(store.getState()) &&
  !((await walletModule.hasWallets()) && (await passwordModule.hasPassword()));
