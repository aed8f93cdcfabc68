import { timeSince } from 'kits/timeSince';
import type { SignInMemory, StartedSignIn } from 'kits/ziveder';
import { KeychainUtils } from '../secrets/BaseKeychainStore';

/** "wallet" to get a wallet, "renewal" to go on signing with the present one. */
export type SignInPurpose = 'wallet' | 'renewal';

interface KeptSignIn extends StartedSignIn {
  purpose: SignInPurpose;
  startedAt: number;
}

/** Enough time to find the e-mail with the link. */
const KEPT_MS = 15 * 60_000;

const KEY = 'started-sign-in';
const PLACE = { service: KEY };

async function readKept(): Promise<KeptSignIn | undefined> {
  const text = await KeychainUtils.load(KEY, PLACE);
  if (text === undefined) return undefined;
  const kept = JSON.parse(text) as KeptSignIn;
  if (timeSince(kept.startedAt) < KEPT_MS) return kept;
  await KeychainUtils.reset(KEY, PLACE);
  return undefined;
}

const report = (error: unknown) => Log.error('startedSignIn', error);

/** Failures are only logged: the sign-in still works as long as the app runs. */
export const createSignInMemory = (purpose: SignInPurpose): SignInMemory => ({
  async get() {
    const kept = await readKept().catch(report);
    return kept?.purpose === purpose ? kept : undefined;
  },
  async set(started) {
    const kept: KeptSignIn = { ...started, purpose, startedAt: Date.now() };
    await KeychainUtils.save(KEY, kept, PLACE).catch(report);
  },
  async clear() {
    await KeychainUtils.reset(KEY, PLACE).catch(report);
  },
});

/** Removes the data of a sign-in that wasn't completed in time. */
export const forgetOldSignIn = async (): Promise<void> => void (await readKept().catch(report));
