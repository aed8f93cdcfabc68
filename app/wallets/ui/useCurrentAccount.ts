import { useAppSelector } from 'app/core/store/hooks';
import type { WalletAccount } from '../walletRecords';

export const useCurrentAccount = (): WalletAccount | null =>
  useAppSelector(state => state.auth.currentAccount);
