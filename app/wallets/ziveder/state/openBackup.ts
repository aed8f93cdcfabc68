import { buildAccessToken } from 'kits/ziveder';
import { mpcSdk } from '../mpcSdk';

/**
 * Opens an account's backup with its recovery password, or gives nothing when there is none. Rejects with a
 * `WrongPasswordError` only when the password is wrong. Each call is one of the few tries that the service
 * allows.
 */
export async function openBackup(
  accessToken: string,
  password: string,
  known?: string,
): Promise<{ backup: string; keystore: string } | undefined> {
  const token = buildAccessToken(accessToken);
  const backup = known ?? (await mpcSdk.getBackup(30, undefined, token));
  if (backup === undefined) return undefined;
  return { backup, keystore: await mpcSdk.decryptData(backup, password, token) };
}
