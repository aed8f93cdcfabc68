import { WalletType } from 'kits/wallet/WalletType';
import type { WalletAccount } from '../walletRecords';
import type { LegacyState } from './legacyState';

/** Gives the accounts the names that they had, but for the first one of a phrase. */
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
      // The list may hold keys and other phrases between the accounts of this one.
      (place?.address ? undefined : place);
    return { ...account, nickname: nicknames[address] || listed?.nickname || account.nickname };
  });
}

/** The account that was the current one, if it is a phrase's; else the first. */
export const findCurrent = (
  accounts: WalletAccount[],
  { currentAccount }: LegacyState,
): WalletAccount | undefined =>
  accounts.find(
    ({ type, address }) => type === WalletType.SEED_PHRASE && address === currentAccount?.address,
  ) ?? accounts[0];
