import { timeSince } from 'kits/timeSince';
import type { SignInMemory, StartedSignIn } from 'kits/ziveder';
import { KeychainUtils } from '../secrets/BaseKeychainStore';

/** What people sign in for: a wallet, or to go on signing with the one that they have. */
export type SignInPurpose = 'wallet' | 'renewal';

interface KeptSignIn extends StartedSignIn {
  purpose: SignInPurpose;
  startedAt: number;
}

/** Whoever looks for the mail with the link has found it by then. */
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

/** Without it a sign-in still ends well, as long as the app runs. */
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

/** Removes what a sign-in has left that nobody has ended. */
export const forgetOldSignIn = async (): Promise<void> => void (await readKept().catch(report));
