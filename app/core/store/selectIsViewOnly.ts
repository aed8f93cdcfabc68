import type { RootState } from 'app/shell/store/store';
import { canSign } from 'kits/wallet/WalletType';

/** Whether the current account is only watched and can't sign. */
export const selectIsViewOnly = ({ auth }: RootState): boolean =>
  auth.currentAccount !== null && !canSign(auth.currentAccount.type);
