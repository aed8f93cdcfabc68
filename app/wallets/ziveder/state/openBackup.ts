import { device } from 'app/platform/device';
import { buildAccessToken, ServiceError, WrongPasswordError } from 'kits/ziveder';
import { toLikelySpellings } from '../../rules/typedPassword';
import { mpcSdk } from '../mpcSdk';

/** The HTTP status if the key share was replaced, and its backup with it. */
const REPLACED = 409;

/** Passwords that were wrong, each with the backup that it didn't open. */
export type RefusedPasswords = Map<string, string>;

/**
 * Decrypts an account's backup with its recovery password. Returns `undefined` if there is no backup. Rejects with a
 * `WrongPasswordError` only if the password is wrong. `held` keeps the backup for the next attempt. The service allows
 * only a few attempts, so the passwords in `refused` aren't tried again.
 */
export async function openBackup(
  accessToken: string,
  password: string,
  held: { current: string | undefined } = { current: undefined },
  refused: RefusedPasswords = new Map(),
): Promise<string | undefined> {
  const token = buildAccessToken(accessToken);
  const fetchLatest = () => mpcSdk.getBackup(30, undefined, token);
  const open = async (backup: string | undefined) => {
    if (!backup) return backup;
    if (refused.get(password) === backup) throw new WrongPasswordError();
    try {
      return await mpcSdk.decryptData(backup, password, token);
    } catch (error) {
      if (error instanceof WrongPasswordError) refused.set(password, backup);
      throw error;
    }
  };
  const known = held.current;
  try {
    held.current ??= await fetchLatest();
    return await open(held.current);
  } catch (error) {
    const isReplaced = error instanceof ServiceError && error.status === REPLACED;
    if (known === undefined || !(isReplaced || error instanceof WrongPasswordError)) throw error;
    // Another device may have set a new password meanwhile.
    const latest = await fetchLatest();
    if (latest === known) throw error;
    held.current = latest;
    return open(latest);
  }
}

/** Like `openBackup`, for a password as the user typed it. Tries its likeliest spellings and returns the right one. */
export async function openBackupAsTyped(
  accessToken: string,
  typed: string,
  held: { current: string | undefined },
  refused: RefusedPasswords,
): Promise<{ keystore: string; masterPassword: string } | undefined> {
  for (const masterPassword of toLikelySpellings(typed, device.isIOS)) {
    try {
      const keystore = await openBackup(accessToken, masterPassword, held, refused);
      return keystore ? { keystore, masterPassword } : undefined;
    } catch (error) {
      if (!(error instanceof WrongPasswordError)) throw error;
    }
  }
  throw new WrongPasswordError();
}
