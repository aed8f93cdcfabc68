/*
 * Holds the state of a daily check-in: two flags for work in progress and three values that are
 * `null` until they are set. Each setter replaces one field and derives nothing from the others,
 * so the code that dispatches them must keep the fields consistent. A wallet reset brings
 * everything back to the start.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { walletReset } from 'app/core/store/walletEvents';

interface DailyCheckInState {
  isInitializing: boolean;
  isCheckingIn: boolean;
  remainingTimeToNextCheckIn: number | null;
  streaks: number | null;
  alreadyCheckedIn: boolean | null;
}

const initialState: DailyCheckInState = {
  isInitializing: false,
  isCheckingIn: false,
  remainingTimeToNextCheckIn: null,
  streaks: null,
  alreadyCheckedIn: null,
};

const dailyCheckInSlice = createSlice({
  name: 'dailyCheckIn',
  initialState,
  reducers: {
    setIsInitializing(state, { payload }: PayloadAction<boolean>) {
      state.isInitializing = payload;
    },
    setIsCheckingIn(state, { payload }: PayloadAction<boolean>) {
      state.isCheckingIn = payload;
    },
    setRemainingTimeToNextCheckIn(state, { payload }: PayloadAction<number | null>) {
      state.remainingTimeToNextCheckIn = payload;
    },
    setStreaks(state, { payload }: PayloadAction<number | null>) {
      state.streaks = payload;
    },
    setAlreadyCheckedIn(state, { payload }: PayloadAction<boolean | null>) {
      state.alreadyCheckedIn = payload;
    },
  },
  // Returning the initial object replaces the whole state, so a field that is added later is reset
  // without a change here.
  extraReducers: builder => builder.addCase(walletReset, () => initialState),
});

export const {
  setIsInitializing,
  setIsCheckingIn,
  setRemainingTimeToNextCheckIn,
  setStreaks,
  setAlreadyCheckedIn,
} = dailyCheckInSlice.actions;
export const dailyCheckInReducer = dailyCheckInSlice.reducer;
