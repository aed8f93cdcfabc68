import { timeSince } from 'kits/timeSince';
import type { SignInMemory, StartedSignIn } from 'kits/ziveder';
import { KeychainUtils } from '../secrets/BaseKeychainStore';

/**
 * "wallet" if the user signs in to create or import a wallet, "renewal" if the sign-in of the present wallet has
 * expired.
 */
export type SignInPurpose = 'wallet' | 'renewal';

interface KeptSignIn extends StartedSignIn {
  purpose: SignInPurpose;
  startedAt: number;
}

/** How long a started sign-in is stored: long enough to find the e-mail with the link. */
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

/**
 * Stores a started sign-in, so that its link also works after the system has ended the app. Failures are only logged:
 * the link still works as long as the app runs.
 */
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
