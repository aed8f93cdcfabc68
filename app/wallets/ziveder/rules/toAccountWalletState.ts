import type { SignIn } from 'kits/ziveder';

/** The result of a sign-in, with the account's backup at the Ziveder service. */
export interface SignedIn extends SignIn {
  /** The backup of the device's key share, encrypted with the recovery password. `undefined` if there is none. */
  encryptedKey?: string;
}

/**
 * The state of the wallet that belongs to an account at Ziveder, the service for wallets by e-mail. `elsewhere` is a
 * wallet of an older kind, which this app can import only by its phrase or private key.
 */
export type AccountWalletState = 'none' | 'backedUp' | 'notBackedUp' | 'deleting' | 'elsewhere';

interface Known {
  address?: string;
  walletType?: string;
  status?: string;
  /** Whether the Ziveder service stores a backup (`hasBackup`) and a key share (`hasKey`) for the account. */
  hasBackup: boolean;
  hasKey: boolean;
}

export function toAccountWalletState({
  address,
  walletType,
  status,
  hasBackup,
  hasKey,
}: Known): AccountWalletState {
  const isComplete = hasBackup && hasKey;
  if (!isComplete && (address || walletType)) {
    return walletType === 'mpc' ? 'notBackedUp' : 'elsewhere';
  }
  if (hasKey && !hasBackup) return 'notBackedUp';
  if (status === 'deleting') return 'deleting';
  return isComplete ? 'backedUp' : 'none';
}
