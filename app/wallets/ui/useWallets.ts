import { useAppSelector } from 'app/core/store/hooks';
import {
  type AccountWithWallet,
  selectAccountByAddressWithWallet,
  selectAllAccountsWithWallet,
  selectAllWalletsWithAccounts,
  type WalletWithAccounts,
} from '../state/selectWallets';

export const useAllWallets = (): WalletWithAccounts[] =>
  useAppSelector(selectAllWalletsWithAccounts);

export const useAllAccounts = (): AccountWithWallet[] =>
  useAppSelector(selectAllAccountsWithWallet);

export const useAccount = (address: string): AccountWithWallet | undefined =>
  useAppSelector(state => selectAccountByAddressWithWallet(state, address));
