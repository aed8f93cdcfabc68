import { createSelector } from '@reduxjs/toolkit';
import { store } from 'app/core/store/access';
import type { RootState } from 'app/shell/store/store';
import { WalletType } from 'kits/wallet/WalletType';
import type { WalletRecords } from '../rules/toRecords';
import type { WalletAccount, WalletData } from '../walletRecords';
import { accountAdapter, walletAdapter } from './walletSlice';

export interface WalletWithAccounts extends WalletData {
  accounts: WalletAccount[];
}

export interface AccountWithWallet extends WalletAccount {
  wallet?: WalletData;
}

const selectAccounts = ({ wallet }: RootState) => wallet.accounts;
const selectWallets = ({ wallet }: RootState) => wallet.wallets;

export const { selectAll: selectAllAccounts, selectById: selectAccountById } =
  accountAdapter.getSelectors(selectAccounts);
export const { selectAll: selectAllWallets, selectById: selectWalletById } =
  walletAdapter.getSelectors(selectWallets);

export const selectRecords = createSelector(
  [selectAllWallets, selectAllAccounts],
  (wallets, accounts): WalletRecords => ({ wallets, accounts }),
);

/** The wallets as lists show them: all private keys are one group at the end. */
export const selectAllWalletsWithAccounts = createSelector(
  [selectAllWallets, selectAccounts],
  (wallets, { entities }): WalletWithAccounts[] => {
    const toAccounts = ({ addresses }: WalletData) =>
      addresses.flatMap(address => entities[address] ?? []);
    const keyWallets = wallets.filter(({ type }) => type === WalletType.PRIVATE_KEY);
    const groups = wallets
      .filter(({ type }) => type !== WalletType.PRIVATE_KEY)
      .map(wallet => ({ ...wallet, accounts: toAccounts(wallet) }));
    const [first] = keyWallets;
    return first ? [...groups, { ...first, accounts: keyWallets.flatMap(toAccounts) }] : groups;
  },
);

export const selectWalletByIdWithAccounts = createSelector(
  [selectWalletById, selectAllAccounts],
  (wallet, accounts): WalletWithAccounts | undefined =>
    wallet && { ...wallet, accounts: accounts.filter(({ walletId }) => walletId === wallet.id) },
);

export const selectAllAccountsWithWallet = createSelector(
  [selectAllAccounts, selectWallets],
  (accounts, { entities }): AccountWithWallet[] =>
    accounts.map(account => ({ ...account, wallet: entities[account.walletId] })),
);

export const selectAccountByAddressWithWallet = createSelector(
  [
    selectAccountById,
    (state: RootState, address: string) => {
      const account = selectAccountById(state, address);
      return account && selectWalletById(state, account.walletId);
    },
  ],
  (account, wallet): AccountWithWallet | undefined => account && { ...account, wallet },
);

/**
 * Whether the app starts with the wallet instead of onboarding. Also true if only the list of accounts is lost: the
 * keys may still be on the device, and the user can unlock them.
 */
export const selectHasWallet = ({ auth, app }: RootState): boolean =>
  auth.currentAccount !== null || app.isWalletListLost;

/** Whether wallets of an older install still have to be moved. Until then, the app offers nothing else. */
export const selectHasLegacyWallet = ({ app, wallet }: RootState): boolean =>
  app.hasLegacyWallet && !wallet.migratedFromLegacy;

const WALLET_NAME_LIMIT = 15;

const shorten = (name: string) =>
  name.length > WALLET_NAME_LIMIT ? `${name.slice(0, WALLET_NAME_LIMIT)}...` : name;

/**
 * The name of one of the user's accounts, such as "Savings" or "Wallet 1 • Savings". `undefined` for any other address.
 */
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
