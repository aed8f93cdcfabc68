import { buildAccessToken, ServiceError, WrongPasswordError } from 'kits/ziveder';
import { mpcSdk } from '../mpcSdk';

/** A half that was replaced since: its backup went with it. */
const REPLACED = 409;

/**
 * Opens an account's backup with its recovery password, or gives nothing when there is none. Rejects with a
 * `WrongPasswordError` only when the password is wrong. `held` keeps the backup for the next try. Each is one of
 * the few that the service allows.
 */
export async function openBackup(
  accessToken: string,
  password: string,
  held: { current: string | undefined } = { current: undefined },
): Promise<string | undefined> {
  const token = buildAccessToken(accessToken);
  const fetchLatest = () => mpcSdk.getBackup(30, undefined, token);
  const known = held.current;
  try {
    held.current ??= await fetchLatest();
    return held.current && (await mpcSdk.decryptData(held.current, password, token));
  } catch (error) {
    const isReplaced = error instanceof ServiceError && error.status === REPLACED;
    if (known === undefined || !(isReplaced || error instanceof WrongPasswordError)) throw error;
    // Another device may have set a new password meanwhile.
    const latest = await fetchLatest();
    if (latest === known) throw error;
    held.current = latest;
    return latest && mpcSdk.decryptData(latest, password, token);
  }
}
