/*
 * Remembers the sections in which something was dismissed for good. The setter replaces the whole
 * list, so a caller must pass the old entries along with a new one; a wallet reset empties it.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { walletReset } from 'app/core/store/walletEvents';

const calendarSlice = createSlice({
  name: 'calendar',
  initialState: { dismissedForeverInSections: [] as string[] },
  reducers: {
    setDismissedForeverInSections(state, { payload }: PayloadAction<string[]>) {
      state.dismissedForeverInSections = payload;
    },
  },
  extraReducers: builder =>
    builder.addCase(walletReset, state => {
      state.dismissedForeverInSections = [];
    }),
});

export const { setDismissedForeverInSections } = calendarSlice.actions;
export const calendarReducer = calendarSlice.reducer;
