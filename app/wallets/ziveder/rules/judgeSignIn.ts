import type { SignIn } from 'kits/ziveder';

/** Who has signed in, with the backup that the service keeps for them. */
export interface SignedIn extends SignIn {
  /** Enciphered with the recovery password. */
  encryptedKey?: string;
}

/** What there is of an account's wallet; `elsewhere` stands for one of an earlier kind. */
export type AccountWallet = 'none' | 'backedUp' | 'notBackedUp' | 'deleting' | 'elsewhere';

interface Known {
  address?: string;
  walletType?: string;
  status?: string;
  /** Whether the service keeps a backup, and a key. */
  hasBackup: boolean;
  hasKey: boolean;
}

/** Tells from what the sign-in and the service know of an account how its owner gets to a wallet. */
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
