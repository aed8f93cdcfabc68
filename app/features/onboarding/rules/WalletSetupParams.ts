import type { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import type { KitAccount } from 'kits/wallet';

/** What follows once the secret that protects the wallets is set. */
export type WalletSetupType =
  | 'create_wallet'
  | 'import_private_key'
  | 'create_mpc'
  | 'import_mpc'
  | 'watch_only'
  | 'change_code'
  | 'switch_lock_method';

/** What "EnableBiometric" and "SetupPINCode" are opened with. */
export interface WalletSetupParams {
  type: WalletSetupType;
  onboardingMode: OnBoardingMode;
  /** For "create_wallet": the phrase to import; a new one is made when absent. */
  seedPhrase?: string;
  /** For "import_private_key". */
  privateKey?: string;
  /** The accounts to start with, instead of the first. */
  defaultAccounts?: Pick<KitAccount, 'index' | 'address' | 'type'>[];
  /** For "watch_only". */
  extraData?: { address?: string };
  /** For "change_code": the PIN that was kept while the app lock was off. */
  oldPasscode?: string;
  /** For "switch_lock_method": takes the new PIN. */
  onSuccess?: (pin: string) => void;
  /** For "switch_lock_method": the person left without a new PIN. */
  onCancel?: () => void;
}
