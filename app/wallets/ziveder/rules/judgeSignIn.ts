import type { SignIn } from 'kits/ziveder';

/** A sign-in, with the backup that the service has for the account. */
export interface SignedIn extends SignIn {
  /** Enciphered with the recovery password. */
  encryptedKey?: string;
}

/** The state of an account's wallet. `elsewhere` is a wallet of an earlier kind. */
export type AccountWallet = 'none' | 'backedUp' | 'notBackedUp' | 'deleting' | 'elsewhere';

interface Known {
  address?: string;
  walletType?: string;
  status?: string;
  /** Whether the service keeps a backup, and a key. */
  hasBackup: boolean;
  hasKey: boolean;
}

/** Finds the state of an account's wallet from what the sign-in and the service say about it. */
export function judgeSignIn({
  address,
  walletType,
  status,
  hasBackup,
  hasKey,
}: Known): AccountWallet {
  const isComplete = hasBackup && hasKey;
  if (!isComplete && (address || walletType)) {
    return walletType === 'mpc' ? 'notBackedUp' : 'elsewhere';
  }
  if (hasKey && !hasBackup) return 'notBackedUp';
  if (status === 'deleting') return 'deleting';
  return isComplete ? 'backedUp' : 'none';
}
