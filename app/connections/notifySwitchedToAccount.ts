import { getKNSName } from 'app/chains/kns/knsApi';
import { store } from 'app/core/store/access';
import { selectAccountByAddressWithWallet } from 'app/wallets/state/selectWallets';

/** Tells the user which account is the current one now. */
export async function notifySwitchedToAccount(address: string): Promise<void> {
  try {
    const account = selectAccountByAddressWithWallet(store.getState(), address);
    if (!account) return;
    const name = (await getKNSName(address)) || account.nickname;
    Toast.arise({ content: `Switched to ${name}`, intent: 'success' });
  } catch (error) {
    Log.error('notifySwitchedToAccount error:', error);
  }
}
