/*
 * Looks the address up in the store and shows the toast under the account's KNS name or else its
 * nickname, or shows nothing if the account isn't found.
 */
import { getKNSName } from 'app/chains/kns/knsApi';
import { store } from 'app/core/store/access';
import appLabels from 'app/design-system/labels/appLabels';
import { selectAccountByAddressWithWallet } from 'app/wallets/state/selectWallets';

/** Shows a toast that names the account the wallet has switched to. */
export async function notifySwitchedToAccount(address: string): Promise<void> {
  try {
    const account = selectAccountByAddressWithWallet(store.getState(), address);
    if (!account) return;
    // With `||`, an empty name falls back to the nickname too.
    const name = (await getKNSName(address)) || account.nickname;
    const content = appLabels.formatString(appLabels.switchApprovedAccountsModal.switched, name);
    Toast.arise({ content, intent: 'success' });
  } catch (error) {
    Log.error('notifySwitchedToAccount error:', error);
  }
}
