import appLabels from 'app/design-system/labels/appLabels';
import type { KitAccount, WalletState } from 'kits/wallet';
import { canSign, WalletType } from 'kits/wallet/WalletType';
import type { WalletAccount, WalletData } from '../walletRecords';
import { numberOn } from './nextAccount';

const { manageWallet, importPrivateKey, importAddress } = appLabels;

/** The name of a new wallet. Those of recovery phrases are numbered. */
export function nameWallet(type: WalletType, takenNames: string[]): string {
  if (type === WalletType.MPC) return manageWallet.mpcWallet;
  if (type === WalletType.PRIVATE_KEY) return importPrivateKey.walletName;
  if (type === WalletType.ADDRESS) return importAddress.walletName;
  return numberOn(manageWallet.wallet, takenNames);
}

/** What is read of a wallet. One by e-mail knows its owner's address. */
type NamedState = WalletState & { auth?: { email: string } };

/** The name of a new account; `position` is its place in the wallet. */
function nameAccount({ type, index }: KitAccount, position: number, email = ''): string {
  if (type === WalletType.PRIVATE_KEY) return `${importPrivateKey.accountName} ${position + 1}`;
  if (type === WalletType.ADDRESS) return `${importAddress.accountName} ${position + 1}`;
  if (type === WalletType.MPC) return email.trim() || manageWallet.mpcAddress;
  return `${manageWallet.address} ${index + 1}`;
}

/** What the store knows of the wallets. */
export interface WalletRecords {
  wallets: WalletData[];
  accounts: WalletAccount[];
}

/** The account's record, without anything else that the object may carry. */
export const getWalletAccount = (
  { index, address, type, walletId, hdPath }: KitAccount,
  nickname = `${manageWallet.address} ${index + 1}`,
): WalletAccount => ({ index, address, type, walletId, hdPath, nickname });

/** What has a place in the known order comes first, in that order. */
function sortLike<Item>(items: Item[], order: string[], toId: (item: Item) => string): Item[] {
  const placeOf = (item: Item) => {
    const place = order.indexOf(toId(item));
    return place < 0 ? order.length : place;
  };
  return [...items].sort((a, b) => placeOf(a) - placeOf(b));
}

/**
 * The records of one wallet as it is now. Names and orders that the store knows stay; what is new
 * there gets its default name and comes last.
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

/** An address has one record: when a wallet that can sign holds it too, watching it gives none. */
function preferSigning(accounts: WalletAccount[]): WalletAccount[] {
  const signing = new Set(
    accounts.filter(({ type }) => canSign(type)).map(({ address }) => address),
  );
  return accounts.filter(({ type, address }) => canSign(type) || !signing.has(address));
}

/** The records of all wallets as they are now. */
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
