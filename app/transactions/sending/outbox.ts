import { accountsForgotten, walletReset } from 'app/core/store/walletEvents';
import { keyValueStore } from 'app/platform/keyValueStore';
import { stopDeliveries } from 'kits/chains/deliveries';
import { timeSince } from 'kits/timeSince';
import { takeEvery } from 'redux-saga/effects';
import { cleanLocalActivities, removeLocalActivities } from '../activity/localActivitiesSlice';

/** How long a payment may wait for its network. Nobody expects it to leave later. */
export const PAYMENT_WAITS_MS = 60 * 60_000;
/** The call of a swap isn't valid for longer. */
export const SWAP_WAITS_MS = 20 * 60_000;

/** A transaction that was agreed to, and of which nobody knows yet that its chain has it. */
export interface WaitingTransaction {
  /** What the chain takes. Gone once it may not leave any more. */
  signed?: string;
  /** Milliseconds since the epoch. */
  confirmedAt: number;
  waitsMs: number;
  /** It is to take the place of another one from here. */
  isReplacement?: boolean;
}

export const isInTime = ({
  confirmedAt,
  waitsMs,
}: Pick<WaitingTransaction, 'confirmedAt' | 'waitsMs'>): boolean =>
  timeSince(confirmedAt) < waitsMs;

interface Sent {
  from: string;
  sigId: string;
}

/** Each has an entry of its own: what sites send may be large, and Android reads no large entry. */
const PREFIX = 'signedTransaction:';

/** Without an activity it is how the keys of all of the account's begin. */
const toKey = (account: string, sigId = '') => `${PREFIX}${account.toLowerCase()}:${sigId}`;

/** What a full device has refused, until it takes it. */
const refused = new Map<string, string>();

/** Never rejects: a full device is no reason not to pay. */
async function write(key: string, waiting: WaitingTransaction): Promise<void> {
  const text = JSON.stringify(waiting);
  refused.set(key, text);
  try {
    await keyValueStore.set(key, text);
    if (refused.get(key) === text) refused.delete(key);
  } catch (error) {
    Log.error('Keeping a signed transaction', error);
  }
}

async function remove(key: string): Promise<void> {
  refused.delete(key);
  await keyValueStore.remove(key);
}

export const keepSigned = ({ from, sigId }: Sent, waiting: WaitingTransaction): Promise<void> =>
  write(toKey(from, sigId), waiting);

/** For one that its chain has, or has decided about. */
export const dropSigned = ({ from, sigId }: Sent): Promise<void> => remove(toKey(from, sigId));

/** Its bytes are gone before anybody gets to see them too late. */
export const readWaiting = ({ from, sigId }: Sent): Promise<WaitingTransaction | undefined> =>
  readInTime(toKey(from, sigId));

async function readInTime(key: string): Promise<WaitingTransaction | undefined> {
  const text = refused.get(key) ?? (await keyValueStore.get(key));
  if (text === undefined) return undefined;
  const { signed, ...rest } = JSON.parse(text) as WaitingTransaction;
  const waiting: WaitingTransaction = signed && isInTime(rest) ? { signed, ...rest } : rest;
  if (refused.has(key) || (signed && !waiting.signed)) await write(key, waiting);
  return waiting;
}

const listKeys = async (...beginnings: string[]) =>
  [...refused.keys(), ...(await keyValueStore.keys())].filter(key =>
    beginnings.some(text => key.startsWith(text)),
  );

/**
 * Takes away the bytes whose time is over. All others stay, also those without a record: the records may be
 * unreadable at this start and there at the next.
 */
export async function dropOverdue(): Promise<void> {
  try {
    await Promise.all((await listKeys(PREFIX)).map(readInTime));
  } catch (error) {
    Log.error('dropOverdue', error);
  }
}

async function forget(...beginnings: string[]): Promise<void> {
  try {
    const keys = await listKeys(...beginnings);
    await Promise.all(keys.map(remove));
  } catch (error) {
    Log.error('Forgetting signed transactions', error);
  }
}

/** What is kept here goes with the activity's record. */
export function* outboxSaga() {
  yield takeEvery(removeLocalActivities, ({ payload: { account, sigIds } }) =>
    forget(...sigIds.map(sigId => toKey(account, sigId))),
  );
  yield takeEvery(cleanLocalActivities, ({ payload }) => forget(toKey(payload)));
  // Those of other accounts go on from here.
  yield takeEvery([accountsForgotten, walletReset], stopDeliveries);
  yield takeEvery(accountsForgotten, ({ payload }) => forget(...payload.map(one => toKey(one))));
  yield takeEvery(walletReset, () => forget(PREFIX));
}
