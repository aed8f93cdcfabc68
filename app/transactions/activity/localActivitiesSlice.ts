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
  /** The network of the user's own that it went to. */
  customNetworkId?: string;
  /** Tells what it asks of a contract from all else that it could ask. */
  callHash?: string;
  /** It was dropped because its chain never got it. */
  hasNeverLeft?: boolean;
  /** When the device heard what became of it, in milliseconds since the epoch. */
  decidedAt?: number;
}

export const isPending = ({ receiptStatus }: Pick<ActivityRecord, 'receiptStatus'>): boolean =>
  receiptStatus === 'processing';

/** One whose nonce is known, as it is of all that this device has signed. */
export type SentActivity = LocalActivity & { nonce: number };

/** The transactions that this device sent, by activity id. Once the server lists one, its record goes soon. */
interface AccountActivities {
  account: string;
  data: Record<string, LocalActivity>;
}

const activities = createEntityAdapter({ selectId: ({ account }: AccountActivities) => account });

interface OfAccount {
  account: string;
}

/** Of all accounts together. */
const DECIDED_LIMIT = 500;
/**
 * Android reads no stored entry above 2 MB. A payment's record takes 1.5 KB, that of a game that moves many pieces
 * much more.
 */
const DECIDED_LENGTH_LIMIT = 800_000;

const lengths = new WeakMap<LocalActivity, number>();

function getLength(activity: LocalActivity): number {
  const length = lengths.get(activity) ?? JSON.stringify(activity).length;
  lengths.set(activity, length);
  return length;
}

/** Not every network has a server that lists its transactions one day. */
function dropOldest({ entities }: { entities: Record<string, AccountActivities> }): void {
  // Reading hundreds of drafts takes long.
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

/** Of what an earlier version stored, the records that the lists can show. */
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

/** They read the collection itself, `state.localActivities.items`. */
export const { selectById: getAccountLocalActivity } = activities.getSelectors();

export const {
  addLocalActivity,
  updateLocalActivity,
  removeLocalActivities,
  cleanLocalActivities,
} = localActivitiesSlice.actions;
export const localActivitiesReducer = localActivitiesSlice.reducer;
