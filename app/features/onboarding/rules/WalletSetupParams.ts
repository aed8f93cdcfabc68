import type { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import type { DefaultAccount } from 'app/wallets/walletRecords';
import type { SignedIn } from 'app/wallets/ziveder/rules/toAccountWalletState';

/** The first wallet of a device, which the new PIN is to protect. */
export type FirstWalletParams = { onboardingMode: OnBoardingMode } & (
  | {
      type: 'create_wallet';
      /** Generated if absent. */
      seedPhrase?: string;
      /** The accounts to start with. By default, only the first account of the phrase. */
      defaultAccounts?: DefaultAccount[];
    }
  | { type: 'import_private_key'; privateKey: string; defaultAccounts?: DefaultAccount[] }
  | { type: 'watch_only'; extraData: { address: string } }
  | { type: 'create_mpc'; person: SignedIn; masterPassword: string }
  /** `keystore` is the key share that the recovery password has decrypted. */
  | { type: 'import_mpc'; person: SignedIn; masterPassword: string; keystore: string }
);

/** To turn the app lock on again. */
type ChangeCodeParams = { type: 'change_code' };

/** To ask for a PIN that replaces biometrics. `onSuccess` is called with the PIN, and `onCancel` if the user leaves. */
type SwitchLockMethodParams = {
  type: 'switch_lock_method';
  onSuccess: (pin: string) => void;
  onCancel: () => void;
};

/** The params of the screen "EnableBiometric". */
export type BiometricSetupParams = FirstWalletParams | ChangeCodeParams;

/** The params of the screen "SetupPINCode". */
export type WalletSetupParams = BiometricSetupParams | SwitchLockMethodParams;
