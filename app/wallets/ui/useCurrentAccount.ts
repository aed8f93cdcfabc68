import { useAppSelector } from 'app/core/store/hooks';
import { WalletType } from 'kits/wallet/WalletType';
import type { WalletAccount } from '../walletRecords';

export const useCurrentAccount = (): WalletAccount | null =>
  useAppSelector(state => state.auth.currentAccount);

/** The current account's address, or an empty text without one. */
export const useOwnerAddress = (): string =>
  useAppSelector(state => state.auth.currentAccount?.address ?? '');

/** Whether the current account is only watched and can't sign. */
export const useIsViewOnly = (): boolean =>
  useAppSelector(state => state.auth.currentAccount?.type === WalletType.ADDRESS);
