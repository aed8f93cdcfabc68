import type { RootState } from 'app/shell/store/store';

/**
 * Whether the app opens on the wallet (behind its lock) or on onboarding. A list of accounts that
 * could not be read doesn't mean that there are none: their keys are still behind the PIN.
 */
export const selectHasWallet = ({ auth, app }: RootState): boolean =>
  auth.currentAccount !== null || app.isWalletListLost;
