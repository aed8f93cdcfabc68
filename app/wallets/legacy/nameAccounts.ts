import { WalletType } from 'kits/wallet/WalletType';
import type { WalletAccount } from '../walletRecords';
import type { LegacyState } from './legacyState';

/** Gives accounts the names that they had in the older app, except for the first account of a phrase. */
export function nameAccounts(
  accounts: WalletAccount[],
  { accounts: known, nicknames }: LegacyState,
): WalletAccount[] {
  return accounts.map(account => {
    const { type, index, address } = account;
    const isDerived = type === WalletType.SEED_PHRASE;
    if (isDerived && index === 0) return account;
    const place = isDerived ? known[index] : undefined;
    const listed =
      known.find(candidate => candidate.address === address) ??
      // An entry with another address belongs to another account: the list may mix several wallets.
      (place?.address ? undefined : place);
    return { ...account, nickname: nicknames[address] || listed?.nickname || account.nickname };
  });
}

/** The account that was current in the older app, if it belongs to a phrase. Otherwise the first one. */
export const findCurrent = (
  accounts: WalletAccount[],
  { currentAccount }: LegacyState,
): WalletAccount | undefined =>
  accounts.find(
    ({ type, address }) => type === WalletType.SEED_PHRASE && address === currentAccount?.address,
  ) ?? accounts[0];
