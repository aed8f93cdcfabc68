import { createEntityAdapter, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { store } from 'app/core/store/access';
import { walletReset } from 'app/core/store/walletEvents';
import { ConnectMethod } from 'kits/dapp';

export interface Pairing {
  topic: string;
  method: ConnectMethod;
  /** The origin of the page in the wallet's own browser that has led to the dApp. */
  page?: string;
}

const pairings = createEntityAdapter({ selectId: ({ topic }: Pairing) => topic });
const { selectById } = pairings.getSelectors();

const walletConnectSlice = createSlice({
  name: 'walletconnect',
  initialState: {
    /** The current request came by a link from another app, to which the user returns afterwards. */
    isOpenedFromDeepLink: false,
    pairings: pairings.getInitialState(),
    /** The client is up and its events are handled. */
    isInitialized: false,
    /** 1 once the sessions that older versions of the app stored are deleted. */
    localVersion: 0,
  },
  reducers: {
    setIsOpenedFromDeepLink(state, { payload }: PayloadAction<boolean>) {
      state.isOpenedFromDeepLink = payload;
    },
    /** A pairing that exists already keeps its `method` and `page`. */
    addPairing(state, { payload }: PayloadAction<Pairing>) {
      pairings.addOne(state.pairings, payload);
    },
    /** Deletes all other pairings. */
    keepPairings(state, { payload: topics }: PayloadAction<string[]>) {
      const ended = state.pairings.ids.filter(topic => !topics.includes(topic));
      pairings.removeMany(state.pairings, ended);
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

export const {
  setIsOpenedFromDeepLink,
  addPairing,
  keepPairings,
  setInitialized,
  setLocalVersion,
} = walletConnectSlice.actions;
export const walletConnectReducer = walletConnectSlice.reducer;

/** How a dApp reached the wallet. An unknown pairing counts as opened by a deep link. */
export const getPairing = (topic = ''): Pairing =>
  selectById(store.getState().walletConnect.pairings, topic) ?? {
    topic,
    method: ConnectMethod.DEEP_LINK,
  };
