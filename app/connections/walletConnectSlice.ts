import { createEntityAdapter, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { walletReset } from 'app/core/store/walletEvents';

export interface Pairing {
  topic: string;
  method: string;
}

const pairings = createEntityAdapter({ selectId: ({ topic }: Pairing) => topic });

const walletConnectSlice = createSlice({
  name: 'walletconnect',
  initialState: {
    /** The flow under way began in another app, which the user returns to. */
    isOpenedFromDeepLink: false,
    pairings: pairings.getInitialState(),
    /** The client is up and its events are handled. */
    isInitialized: false,
    /** 1 once the sessions of older versions are cleaned up. */
    localVersion: 0,
  },
  reducers: {
    setIsOpenedFromDeepLink(state, { payload }: PayloadAction<boolean>) {
      state.isOpenedFromDeepLink = payload;
    },
    setInitialized(state, { payload }: PayloadAction<boolean>) {
      state.isInitialized = payload;
    },
    setLocalVersion(state, { payload }: PayloadAction<number>) {
      state.localVersion = payload;
    },
  },
  extraReducers: builder =>
    builder.addCase(walletReset, state => {
      state.isOpenedFromDeepLink = false;
      pairings.removeAll(state.pairings);
    }),
});

export const { setIsOpenedFromDeepLink, setInitialized, setLocalVersion } =
  walletConnectSlice.actions;
export const walletConnectReducer = walletConnectSlice.reducer;
