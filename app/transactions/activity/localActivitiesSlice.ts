import {
  createEntityAdapter,
  createSlice,
  current,
  isDraft,
  type PayloadAction,
} from '@reduxjs/toolkit';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { accountsForgotten, networkMoved, walletReset } from 'app/core/store/walletEvents';
import type { ActivityRecord } from './ActivityRecord';

/** A transaction that this device sent. */
export interface LocalActivity extends ActivityRecord {
  /** The custom network that it was sent to. */
  customNetworkId?: string;
  /** The hash of the calldata. It shows whether two transactions make the same call. */
  callHash?: string;
  /** Whether it was dropped because it never reached its chain. */
  hasNeverLeft?: boolean;
  /** When this device learnt the outcome, in milliseconds since the epoch. */
  decidedAt?: number;
}

export const isPending = ({ receiptStatus }: Pick<ActivityRecord, 'receiptStatus'>): boolean =>
  receiptStatus === 'processing';

/** A transaction with a known nonce. This device knows the nonces of all that it has signed. */
export type SentActivity = LocalActivity & { nonce: number };

/**
 * The transactions that this device sent, by activity ID. A record is removed soon after the server lists its
 * transaction.
 */
interface AccountActivities {
  account: string;
  data: Record<string, LocalActivity>;
}

const activities = createEntityAdapter({ selectId: ({ account }: AccountActivities) => account });

interface OfAccount {
  account: string;
}

/** The most records of transactions that aren't pending, in all accounts together. */
const DECIDED_LIMIT = 500;
/**
 * In characters. Android can't read stored entries above 2 MB. A payment's record takes 1.5 KB, but one with many NFTs
 * takes much more.
 */
const DECIDED_LENGTH_LIMIT = 800_000;

const lengths = new WeakMap<LocalActivity, number>();

function getLength(activity: LocalActivity): number {
  const length = lengths.get(activity) ?? JSON.stringify(activity).length;
  lengths.set(activity, length);
  return length;
}

/**
 * Removes the oldest records of transactions that aren't pending. For some networks, no server ever lists the
 * transactions, so their records would pile up.
 */
function dropOldest({ entities }: { entities: Record<string, AccountActivities> }): void {
  // Reading hundreds of Immer drafts is slow.
  const accounts = isDraft(entities) ? current(entities) : entities;
  const decided = Object.values(accounts).flatMap(({ account, data }) =>
    Object.values(data)
      .filter(activity => !isPending(activity))
      .map(activity => ({ account, activity, time: activity.blockInfo?.blockTimestamp ?? 0 })),
  );
  decided.sort((a, b) => b.time - a.time);
  let length = 0;
  for (const [place, { account, activity }] of decided.entries()) {
    length += getLength(activity);
    if (place < DECIDED_LIMIT && length <= DECIDED_LENGTH_LIMIT) continue;
    delete entities[account]?.data[activity.sigId];
  }
}

const localActivitiesSlice = createSlice({
  name: 'localActivities',
  initialState: { items: activities.getInitialState() },
  reducers: {
    addLocalActivity(
      { items },
      { payload: { account, activity } }: PayloadAction<OfAccount & { activity: LocalActivity }>,
    ) {
      const data = { ...items.entities[account]?.data, [activity.sigId]: activity };
      activities.setOne(items, { account, data });
    },
    updateLocalActivity(
      { items },
      {
        payload,
      }: PayloadAction<OfAccount & { changes: Partial<LocalActivity> & { sigId: string } }>,
    ) {
      const record = items.entities[payload.account]?.data[payload.changes.sigId];
      if (!record) return;
      Object.assign(record, payload.changes);
      dropOldest(items);
    },
    removeLocalActivities({ items }, { payload }: PayloadAction<OfAccount & { sigIds: string[] }>) {
      const data = items.entities[payload.account]?.data;
      for (const sigId of payload.sigIds) delete data?.[sigId];
    },
    cleanLocalActivities({ items }, { payload: account }: PayloadAction<string>) {
      activities.removeOne(items, account);
    },
  },
  extraReducers: builder =>
    builder
      .addCase(accountsForgotten, ({ items }, { payload: addresses }) => {
        activities.removeMany(items, addresses);
      })
      .addCase(networkMoved, ({ items }, { payload }) => {
        const [oldId, newId] = [getChainConfigId(payload.from), getChainConfigId(payload.to)];
        if (oldId === newId) return;
        for (const { data } of Object.values(items.entities)) {
          for (const activity of Object.values(data)) {
            if (activity.customNetworkId === oldId) activity.customNetworkId = newId;
          }
        }
      })
      .addCase(walletReset, ({ items }) => {
        activities.removeAll(items);
      }),
});

export type LocalActivitiesState = ReturnType<typeof localActivitiesSlice.reducer>;

const LISTS = ['contractApprovals', 'tokenTransfers', 'balanceDiffs'] as const;

/** Keeps only the stored records that the lists can show. An earlier version of the app may have written others. */
export function fitLocalActivities({ items }: LocalActivitiesState): LocalActivitiesState {
  const fits = (record: Partial<LocalActivity> | null) =>
    typeof record?.chainId === 'number' &&
    typeof record.txHash === 'string' &&
    LISTS.every(name => Array.isArray(record[name]));
  const accounts = Object.entries(items.entities).map(([account, { data }]) => ({
    account,
    data: Object.fromEntries(Object.entries(data ?? {}).filter(([, record]) => fits(record))),
  }));
  dropOldest({ entities: Object.fromEntries(accounts.map(entry => [entry.account, entry])) });
  return { items: activities.setAll(activities.getInitialState(), accounts) };
}

/** Takes `state.localActivities.items`. */
export const { selectById: getAccountLocalActivity } = activities.getSelectors();

export const {
  addLocalActivity,
  updateLocalActivity,
  removeLocalActivities,
  cleanLocalActivities,
} = localActivitiesSlice.actions;
export const localActivitiesReducer = localActivitiesSlice.reducer;
