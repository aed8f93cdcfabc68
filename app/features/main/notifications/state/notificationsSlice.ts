import { createAction, createSlice, type PayloadAction } from '@reduxjs/toolkit';

/** What an install may follow at the push service. */
export const NEWS_TOPIC = 'brindleNews';

/** From here on the app shows push messages and follows presses, until it is locked. */
export const startNotificationsHandler = createAction('notifications/start');
export const stopNotificationsHandler = createAction('notifications/stop');

const notificationsSlice = createSlice({
  name: 'notifications',
  initialState: {
    subscribedTopics: [] as string[],
    /** The server knows this device. */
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
