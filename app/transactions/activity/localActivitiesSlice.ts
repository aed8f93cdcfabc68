import { createEntityAdapter, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { accountsForgotten, walletReset } from 'app/core/store/walletEvents';
import type { ActivityRecord } from './ActivityRecord';

/** The transactions that this device sent and the server doesn't list yet, by activity id. */
export interface AccountActivities {
  account: string;
  data: Record<string, ActivityRecord>;
}

const activities = createEntityAdapter({ selectId: ({ account }: AccountActivities) => account });

interface OfAccount {
  account: string;
}

const localActivitiesSlice = createSlice({
  name: 'localActivities',
  initialState: { items: activities.getInitialState() },
  reducers: {
    addLocalActivity(
      { items },
      { payload: { account, activity } }: PayloadAction<OfAccount & { activity: ActivityRecord }>,
    ) {
      const data = { ...items.entities[account]?.data, [activity.sigId]: activity };
      activities.setOne(items, { account, data });
    },
    updateLocalActivity(
      { items },
      {
        payload,
      }: PayloadAction<OfAccount & { changes: Partial<ActivityRecord> & { sigId: string } }>,
    ) {
      const record = items.entities[payload.account]?.data[payload.changes.sigId];
      if (record) Object.assign(record, payload.changes);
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
      .addCase(walletReset, ({ items }) => {
        activities.removeAll(items);
      }),
});

/** They read the collection itself, `state.localActivities.items`. */
export const { selectById: getAccountLocalActivity } = activities.getSelectors();

export const {
  addLocalActivity,
  updateLocalActivity,
  removeLocalActivities,
  cleanLocalActivities,
} = localActivitiesSlice.actions;
export const localActivitiesReducer = localActivitiesSlice.reducer;
