import { accountsForgotten, walletReset } from 'app/core/store/walletEvents';
import { keyValueStore } from 'app/platform/keyValueStore';
import { timeSince } from 'kits/timeSince';
import { delay, takeEvery } from 'redux-saga/effects';
import {
  cleanLocalActivities,
  isPending,
  type LocalActivity,
  removeLocalActivities,
} from '../activity/localActivitiesSlice';
import { readSent, recordActivity } from './sentFromHere';

/** How long a payment may wait for its network. Users don't expect it to be sent later. */
export const PAYMENT_WAITS_MS = 60 * 60_000;
/** A swap's calldata expires after this time. */
export const SWAP_WAITS_MS = 20 * 60_000;

/** A transaction that the user agreed to, and that isn't mined or replaced yet. */
export interface WaitingTransaction {
  /** The signed bytes to broadcast. `undefined` once it may no longer be broadcast. */
  signed?: string;
  /** In milliseconds since the epoch, like all times here. */
  confirmedAt: number;
  waitsMs: number;
  /** Whether it is meant to replace another transaction from this device. */
  isReplacement?: boolean;
  /** When its chain last accepted it. Then it may be rebroadcast at any time, since nodes forget transactions. */
  takenAt?: number;
  /** Whether its chain refused the last broadcast. It may accept a later one. */
  isRefused?: boolean;
  /** When it was last allowed to be broadcast. */
  endedAt?: number;
  /** A copy of the activity record. The store is written a moment later, and the app may end in between. */
  activity?: LocalActivity;
}

export const isInTime = ({
  confirmedAt,
  waitsMs,
}: Pick<WaitingTransaction, 'confirmedAt' | 'waitsMs'>): boolean =>
  timeSince(confirmedAt) < waitsMs;

/** Each transaction has its own entry: those of sites may be large, and Android can't read large entries. */
const PREFIX = 'signedTransaction:';

/** Without `sigId`, the prefix of all keys of the account. */
const toKey = (account: string, sigId = '') => `${PREFIX}${account.toLowerCase()}:${sigId}`;

const keyOf = ({ ownerAddress = '', sigId }: LocalActivity) => toKey(ownerAddress, sigId);

/**
 * Entries that the device couldn't store yet, because it is full for example. The next read tries to store them again.
 */
const unwritten = new Map<string, WaitingTransaction>();

/** Never rejects: a full device must not prevent a payment. */
async function write(key: string, waiting: WaitingTransaction): Promise<void> {
  unwritten.set(key, waiting);
  try {
    await keyValueStore.set(key, JSON.stringify(waiting));
    if (unwritten.get(key) === waiting) unwritten.delete(key);
  } catch (error) {
    Log.error('Keeping a signed transaction', error);
  }
}

/**
 * Rejects if the device can't read the entry now. That must not count as "no entry": the payment would be taken for
 * lost.
 */
async function read(key: string): Promise<WaitingTransaction | undefined> {
  const late = unwritten.get(key);
  if (late) await write(key, late);
  const text = late ? undefined : await keyValueStore.get(key);
  return text === undefined ? late : JSON.parse(text);
}

function toNothing(error: unknown): undefined {
  Log.error('Reading a signed transaction', error);
}

async function remove(key: string): Promise<void> {
  unwritten.delete(key);
  await keyValueStore.remove(key);
}

export const keepSigned = (activity: LocalActivity, waiting: WaitingTransaction): Promise<void> =>
  write(keyOf(activity), { ...waiting, activity });

export const readWaiting = (activity: LocalActivity): Promise<WaitingTransaction | undefined> =>
  read(keyOf(activity));

/**
 * Returns `undefined` also if the entry can't be read, for callers that don't conclude anything from a missing entry.
 */
export const tryReadWaiting = (activity: LocalActivity): Promise<WaitingTransaction | undefined> =>
  readWaiting(activity).catch(toNothing);

/** For a transaction that is mined or replaced. */
export const forgetSigned = (activity: LocalActivity): Promise<void> => remove(keyOf(activity));

export const markAccepted = (activity: LocalActivity): Promise<void> =>
  change(activity, { takenAt: Date.now(), isRefused: undefined });

export const markRefused = (activity: LocalActivity): Promise<void> =>
  change(activity, { isRefused: true });

/** Ends the broadcasts of a transaction. It then counts as unknown to its chain. */
export const stopWaiting = (activity: LocalActivity): Promise<void> =>
  change(activity, { signed: undefined, takenAt: undefined, endedAt: Date.now() });

/** Never rejects: what the chain has responded is true even if it can't be stored. */
async function change(activity: LocalActivity, changes: Partial<WaitingTransaction>) {
  const waiting = await tryReadWaiting(activity);
  // The transaction may have been mined or its account deleted meanwhile. Then nothing is stored any more.
  const present = readSent(activity);
  if (waiting && present && isPending(present)) {
    await write(keyOf(activity), { ...waiting, ...changes });
  }
}

const listKeys = async (...beginnings: string[]) =>
  [...unwritten.keys(), ...(await keyValueStore.keys())].filter(key =>
    beginnings.some(text => key.startsWith(text)),
  );

/**
 * Restores the records of transactions that the store lacks, because the app ended early or couldn't read it. Returns
 * the restored ones.
 */
export async function reopenOutbox(): Promise<LocalActivity[]> {
  try {
    const keys = await listKeys(PREFIX);
    const kept = await Promise.all(keys.map(key => read(key).catch(toNothing)));
    const lost = kept.flatMap(one => {
      if (!one?.activity || one.endedAt) return [];
      const listed = readSent(one.activity);
      // The listed record may be older than the entry: a transaction that never reached its chain may have been sent
      // again.
      return !listed || listed.hasNeverLeft ? [one.activity] : [];
    });
    lost.forEach(recordActivity);
    return lost;
  } catch (error) {
    Log.error('reopenOutbox', error);
    return [];
  }
}

async function forget(...beginnings: string[]): Promise<void> {
  try {
    await Promise.all((await listKeys(...beginnings)).map(remove));
  } catch (error) {
    Log.error('Forgetting signed transactions', error);
  }
}

/** Longer than it takes to write the store. */
const STORED_AFTER_MS = 1000;

/** Deletes the entries whose activity records are deleted. */
export function* outboxSaga() {
  yield takeEvery(removeLocalActivities, function* ({ payload: { account, sigIds } }) {
    // If the app ended before the store is written, the record would return. Without an entry it would then stay
    // pending for an hour.
    yield delay(STORED_AFTER_MS);
    // The same transaction may have been sent again meanwhile.
    const gone = sigIds.filter(sigId => !readSent({ ownerAddress: account, sigId }));
    yield forget(...gone.map(sigId => toKey(account, sigId)));
  });
  yield takeEvery(cleanLocalActivities, ({ payload }) => forget(toKey(payload)));
  yield takeEvery(accountsForgotten, ({ payload }) => forget(...payload.map(one => toKey(one))));
  yield takeEvery(walletReset, () => forget(PREFIX));
}
