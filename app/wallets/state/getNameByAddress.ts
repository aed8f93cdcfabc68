import { store } from 'app/core/store/access';
import { selectAccountByAddressWithWallet } from './selectWallets';

const WALLET_NAME_LIMIT = 15;

const shorten = (name: string) =>
  name.length > WALLET_NAME_LIMIT ? `${name.slice(0, WALLET_NAME_LIMIT)}...` : name;

/** What the user calls an account of theirs; nothing for any other address. */
export function getNameByAddress(address: string, includeWalletName = true): string | undefined {
  const account = selectAccountByAddressWithWallet(store.getState(), address.toLowerCase());
  if (!includeWalletName || !account?.wallet) return account?.nickname;
  return `${shorten(account.wallet.nickname)} • ${account.nickname}`;
}
