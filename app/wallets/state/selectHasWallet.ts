import type { RootState } from 'app/shell/store/store';

/**
 * Whether the app opens on the wallet (behind its lock) or on onboarding. Without a list of accounts
 * there may still be their keys, behind the PIN.
 */
export const selectHasWallet = ({ auth, app }: RootState): boolean =>
  auth.currentAccount !== null || app.isWalletListLost;
