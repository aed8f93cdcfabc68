import { store } from 'app/core/store/access';
import { accountsForgotten, walletReset } from 'app/core/store/walletEvents';
import { keyValueStore } from 'app/platform/keyValueStore';
import { call, takeEvery } from 'redux-saga/effects';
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
}

interface Activity {
  sigId: string;
}

/** Each has an entry of its own: what sites send may be large, and Android reads no large entry. */
const PREFIX = 'signedTransaction:';

export const keepSigned = ({ sigId }: Activity, waiting: WaitingTransaction): Promise<void> =>
  keyValueStore.set(PREFIX + sigId, JSON.stringify(waiting));

/** For one that its chain has. */
export const dropSigned = ({ sigId }: Activity): Promise<void> =>
  keyValueStore.remove(PREFIX + sigId);

/** Its bytes are gone before anybody gets to see them too late. */
export async function readWaiting(activity: Activity): Promise<WaitingTransaction | undefined> {
  const text = await keyValueStore.get(PREFIX + activity.sigId);
  if (text === undefined) return undefined;
  const waiting = JSON.parse(text) as WaitingTransaction;
  const { signed, ...rest } = waiting;
  // A distance: the clock may have been set back.
  if (!signed || Math.abs(Date.now() - rest.confirmedAt) < rest.waitsMs) return waiting;
  await keepSigned(activity, rest);
  return rest;
}

/** What is kept here goes with the activity's record, or when that is decided. */
export async function clearOutbox(): Promise<void> {
  try {
    const keys = (await keyValueStore.keys()).filter(key => key.startsWith(PREFIX));
    const accounts = Object.values(store.getState().localActivities.items.entities);
    const isUnderWay = (sigId: string) =>
      accounts.some(({ data }) => data[sigId]?.receiptStatus === 'processing');
    const over = keys.filter(key => !isUnderWay(key.slice(PREFIX.length)));
    await Promise.all(over.map(key => keyValueStore.remove(key)));
  } catch (error) {
    Log.error('clearOutbox', error);
  }
}

export function* outboxSaga() {
  const removals = [removeLocalActivities, cleanLocalActivities, accountsForgotten, walletReset];
  yield takeEvery(removals, function* () {
    yield call(clearOutbox);
  });
}
