import appLabels from 'app/design-system/labels/appLabels';
import type { KitAccount, WalletState } from 'kits/wallet';
import { canSign, WalletType } from 'kits/wallet/WalletType';
import type { WalletAccount, WalletData } from '../walletRecords';
import { toNextName } from './nextAccount';

const { manageWallet, importPrivateKey, importAddress } = appLabels;

/** The default name of a new wallet. Only wallets with a recovery phrase are numbered. */
export function nameWallet(type: WalletType, takenNames: string[]): string {
  if (type === WalletType.MPC) return manageWallet.mpcWallet;
  if (type === WalletType.PRIVATE_KEY) return importPrivateKey.walletName;
  if (type === WalletType.ADDRESS) return importAddress.walletName;
  return toNextName(manageWallet.wallet, takenNames);
}

/** Only Ziveder wallets have `auth`: users sign in to them by e-mail. */
type NamedState = WalletState & { auth?: { email: string } };

/** The name of a new account; `position` is its place in the wallet. */
function nameAccount({ type, index }: KitAccount, position: number, email = ''): string {
  if (type === WalletType.PRIVATE_KEY) return `${importPrivateKey.accountName} ${position + 1}`;
  if (type === WalletType.ADDRESS) return `${importAddress.accountName} ${position + 1}`;
  if (type === WalletType.MPC) return email.trim() || manageWallet.mpcAddress;
  return `${manageWallet.address} ${index + 1}`;
}

/** The wallets and accounts of the Redux store. */
export interface WalletRecords {
  wallets: WalletData[];
  accounts: WalletAccount[];
}

/** Creates the Redux store's record of an account. Copies only these fields, because the object may have more. */
export const getWalletAccount = (
  { index, address, type, walletId, hdPath }: KitAccount,
  nickname = `${manageWallet.address} ${index + 1}`,
): WalletAccount => ({ index, address, type, walletId, hdPath, nickname });

/** Sorts items by their place in `order`. Items without a place come last. */
function sortLike<Item>(items: Item[], order: string[], toId: (item: Item) => string): Item[] {
  const placeOf = (item: Item) => {
    const place = order.indexOf(toId(item));
    return place < 0 ? order.length : place;
  };
  return [...items].sort((a, b) => placeOf(a) - placeOf(b));
}

/**
 * Creates the records of one wallet. What is in `known` keeps its name and place. A new wallet or account gets a
 * default name, and new accounts come last.
 */
export function toWalletRecords(
  { walletId: id, type, accounts: kitAccounts, auth }: NamedState,
  known: WalletRecords,
): { wallet: WalletData; accounts: WalletAccount[] } {
  const record = known.wallets.find(candidate => candidate.id === id);
  const takenNames = known.wallets.map(({ nickname }) => nickname);
  const accounts = kitAccounts.map((account, position) => {
    const knownAccount = known.accounts.find(({ address }) => address === account.address);
    const nickname = knownAccount?.nickname ?? nameAccount(account, position, auth?.email);
    return { ...knownAccount, ...getWalletAccount(account, nickname) };
  });
  const addresses = accounts.map(({ address }) => address);
  const wallet = {
    id,
    type,
    nickname: record?.nickname ?? nameWallet(type, takenNames),
    addresses: sortLike(addresses, record?.addresses ?? [], address => address),
  };
  return { wallet, accounts };
}

/** Drops the watched accounts whose addresses another wallet can sign for. */
function preferSigning(accounts: WalletAccount[]): WalletAccount[] {
  const signing = new Set(
    accounts.filter(({ type }) => canSign(type)).map(({ address }) => address),
  );
  return accounts.filter(({ type, address }) => canSign(type) || !signing.has(address));
}

/** Creates the records of all wallets. What is in `known` keeps its name and place. */
export function toRecords(states: NamedState[], known: WalletRecords): WalletRecords {
  const order = known.wallets.map(({ id }) => id);
  const records: WalletRecords = { wallets: [], accounts: [] };
  for (const state of sortLike(states, order, ({ walletId }) => walletId)) {
    const wallets = [...known.wallets, ...records.wallets];
    const { wallet, accounts } = toWalletRecords(state, { ...known, wallets });
    records.wallets.push(wallet);
    records.accounts.push(...accounts);
  }
  return { ...records, accounts: preferSigning(records.accounts) };
}
