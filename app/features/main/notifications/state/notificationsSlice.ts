import { createAction, createSlice, type PayloadAction } from '@reduxjs/toolkit';

/** The topic for the company's news at the push service. */
export const NEWS_TOPIC = 'brindleNews';

/** Makes the app show push messages and handle presses, until it is locked. */
export const startNotificationsHandler = createAction('notifications/start');
export const stopNotificationsHandler = createAction('notifications/stop');

const notificationsSlice = createSlice({
  name: 'notifications',
  initialState: {
    subscribedTopics: [] as string[],
    /** Whether this install has sent its registration before. The server may not have answered. */
    registered: false,
  },
  reducers: {
    addSubscribedTopic(state, { payload }: PayloadAction<string>) {
      if (!state.subscribedTopics.includes(payload)) state.subscribedTopics.push(payload);
    },
    removeSubscribedTopic(state, { payload }: PayloadAction<string>) {
      state.subscribedTopics = state.subscribedTopics.filter(topic => topic !== payload);
    },
    setRegistered(state, { payload }: PayloadAction<boolean>) {
      state.registered = payload;
    },
  },
});

export const { addSubscribedTopic, removeSubscribedTopic, setRegistered } =
  notificationsSlice.actions;
export const notificationsReducer = notificationsSlice.reducer;
