import { createEntityAdapter, createSlice } from '@reduxjs/toolkit';
import { walletReset } from 'app/core/store/walletEvents';

/** The transactions that this device sent, by signature id. */
export interface AccountActivities {
  account: string;
  data: Record<string, object>;
}

const activities = createEntityAdapter({ selectId: ({ account }: AccountActivities) => account });

const initialState = {
  items: activities.getInitialState(),
  /** Which of them were merged into a list from the server. */
  inserted: {} as Record<string, boolean>,
};

const localActivitiesSlice = createSlice({
  name: 'localActivities',
  initialState,
  reducers: {},
  extraReducers: builder =>
    builder.addCase(walletReset, state => {
      activities.removeAll(state.items);
    }),
});

export const localActivitiesReducer = localActivitiesSlice.reducer;
