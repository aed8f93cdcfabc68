import { type DiscoveredAddress, UNREAD_BALANCE } from 'app/wallets/secrets/discoverAddresses';
import type { DefaultAccount } from 'app/wallets/walletRecords';
import { WalletType } from 'kits/wallet/WalletType';

/** How many addresses of a phrase are checked for coins. */
export const ADDRESS_COUNT = 30;

/** The chosen addresses, in the order in which they were chosen. */
export type AddressSelection = ReadonlySet<string>;

export type ListedAddress = DiscoveredAddress & { selected: boolean };

export const ownsCoins = ({ balance }: DiscoveredAddress): boolean => /[1-9]/.test(balance);

export const isUnread = ({ balance }: DiscoveredAddress): boolean => balance === UNREAD_BALANCE;

export const selectAddresses = (selection: AddressSelection, added: string[]): AddressSelection =>
  new Set([...selection, ...added]);

export const unselectAddresses = (
  selection: AddressSelection,
  removed: string[],
): AddressSelection => new Set([...selection].filter(address => !removed.includes(address)));

export const toggleAddress = (selection: AddressSelection, address: string): AddressSelection =>
  (selection.has(address) ? unselectAddresses : selectAddresses)(selection, [address]);

/**
 * Groups the addresses: those with coins, those whose balance couldn't be read, and empty ones. Each group keeps the
 * given order.
 */
export function groupAddresses(found: DiscoveredAddress[], selection: AddressSelection) {
  const listed = found.map(item => ({ ...item, selected: selection.has(item.address) }));
  return {
    active: listed.filter(ownsCoins),
    unread: listed.filter(isUnread),
    inactive: listed.filter(item => !ownsCoins(item) && !isUnread(item)),
  };
}

/** The selected accounts, in the order of the phrase and not of the selection. */
export const toDefaultAccounts = (
  found: DiscoveredAddress[],
  selection: AddressSelection,
): DefaultAccount[] =>
  found
    .filter(({ address }) => selection.has(address))
    .map(({ index, address }) => ({ index, address, type: WalletType.SEED_PHRASE }));
