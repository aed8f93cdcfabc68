/*
 * Finds an account by address in the Redux state and gives its nickname, with the shortened name
 * of its wallet in front on request. The selector takes the state as an argument, while the other
 * function reads the store at the moment of the call.
 */
import { store } from 'app/core/store/access';
import type { RootState } from 'app/shell/store/store';
import { selectAccountByAddressWithWallet } from './selectWallets';

const WALLET_NAME_LIMIT = 15;

/**
 * A name of 15 characters stays whole; one of 24 becomes its first 15 and three dots.
 */
const shorten = (name: string) =>
  name.length > WALLET_NAME_LIMIT ? `${name.slice(0, WALLET_NAME_LIMIT)}...` : name;

/** What the user calls an account of theirs; nothing for any other address. */
export function selectNameByAddress(
  state: RootState,
  address: string,
  includeWalletName: boolean,
): string | undefined {
  const account = selectAccountByAddressWithWallet(state, address.toLowerCase());
  if (!includeWalletName || !account?.wallet) return account?.nickname;
  return `${shorten(account.wallet.nickname)} • ${account.nickname}`;
}

export const getNameByAddress = (address: string, includeWalletName = true): string | undefined =>
  selectNameByAddress(store.getState(), address, includeWalletName);
