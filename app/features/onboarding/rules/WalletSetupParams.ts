import type { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import type { DefaultAccount } from 'app/wallets/walletRecords';
import type { SignedIn } from 'app/wallets/ziveder/rules/judgeSignIn';

/** The first wallet of a device, which the new PIN is to protect. */
export type FirstWalletParams = { onboardingMode: OnBoardingMode } & (
  | {
      type: 'create_wallet';
      /** A new one is made when absent. */
      seedPhrase?: string;
      /** The accounts to start with, instead of the first. */
      defaultAccounts?: DefaultAccount[];
    }
  | { type: 'import_private_key'; privateKey: string; defaultAccounts?: DefaultAccount[] }
  | { type: 'watch_only'; extraData: { address: string } }
  | { type: 'create_mpc'; person: SignedIn; masterPassword: string }
  /** `keystore` is the half of the key that the recovery password has opened. */
  | { type: 'import_mpc'; person: SignedIn; masterPassword: string; keystore: string }
);

/** The app lock comes on again. */
type ChangeCodeParams = { type: 'change_code' };

/** A PIN takes over from biometrics: whoever asked for it gets it, or learns that none will come. */
type SwitchLockMethodParams = {
  type: 'switch_lock_method';
  onSuccess: (pin: string) => void;
  onCancel: () => void;
};

/** What "EnableBiometric" is opened with: what its new PIN is for. */
export type BiometricSetupParams = FirstWalletParams | ChangeCodeParams;

/** The same for "SetupPINCode". */
export type WalletSetupParams = BiometricSetupParams | SwitchLockMethodParams;
