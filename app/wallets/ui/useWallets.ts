/*
 * Gives components the wallets, the accounts and the current account from the Redux store, through
 * selectors. A component renders again when the selected value changes. The wallet limits aren't
 * stored but counted from the list of wallets, so they follow each wallet that is added or
 * removed.
 */
import { useAppSelector } from 'app/core/store/hooks';
import { selectIsViewOnly } from 'app/core/store/selectIsViewOnly';
import { WalletType } from 'kits/wallet/WalletType';
import { useMemo } from 'react';
import {
  type AccountWithWallet,
  selectAccountByAddressWithWallet,
  selectAllAccountsWithWallet,
  selectAllWalletsWithAccounts,
  type WalletWithAccounts,
} from '../state/selectWallets';
import { MAX_MPC_WALLET, MAX_SEED_WALLET, type WalletAccount } from '../walletRecords';

export const useAllWallets = (): WalletWithAccounts[] =>
  useAppSelector(selectAllWalletsWithAccounts);

export const useAllAccounts = (): AccountWithWallet[] =>
  useAppSelector(selectAllAccountsWithWallet);

/**
 * Undefined if the selector finds no account for the address.
 */
export const useAccount = (address: string): AccountWithWallet | undefined =>
  useAppSelector(state => selectAccountByAddressWithWallet(state, address));

/**
 * Null while there is no current account, so callers must handle that case.
 */
export const useCurrentAccount = (): WalletAccount | null =>
  useAppSelector(state => state.auth.currentAccount);

/** The current account's address. Empty if there is no current account. */
export const useOwnerAddress = (): string =>
  useAppSelector(state => state.auth.currentAccount?.address ?? '');

/** Whether the current account is only watched and can't sign. */
export const useIsViewOnly = (): boolean => useAppSelector(selectIsViewOnly);

/** Whether the device has reached the limit of wallets, by kind. */
export function useCheckWalletLimit(): { mpcReachLimit: boolean; seedsReachLimit: boolean } {
  const wallets = useAllWallets();
  // Counts again only when the list changes; until then callers get the same object. Two
  // seed-phrase wallets give false, three or more give true.
  return useMemo(() => {
    const count = (wanted: WalletType) => wallets.filter(({ type }) => type === wanted).length;
    return {
      mpcReachLimit: count(WalletType.MPC) >= MAX_MPC_WALLET,
      seedsReachLimit: count(WalletType.SEED_PHRASE) >= MAX_SEED_WALLET,
    };
  }, [wallets]);
}
