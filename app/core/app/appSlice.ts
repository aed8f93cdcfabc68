/*
 * Holds the state that the whole app shares: whether it is unlocked, what it is loading, its
 * modals, the server's settings, the quick-access dApps and the sizes of the display. Simple
 * actions replace one field each, and the two size actions merge instead. The lock and the flags
 * about lost or old wallets also follow the events from `walletEvents`, so one dispatched event
 * can change several fields at once. The dApps sit in an entity adapter and are read with
 * `selectAllDApps`.
 */
import { createEntityAdapter, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import {
  appLocked,
  appUnlocked,
  walletReset,
  walletsMatched,
  walletsWiped,
} from 'app/core/store/walletEvents';
import { screen } from 'app/platform/screen';
import type { Size } from 'app/platform/screen/types';
import {
  type CommonConfig,
  DEFAULT_COMMON_CONFIG,
  DEFAULT_DECODED_CONFIG,
  type DecodedConfig,
} from './commonConfig';

/**
 * The `id` comes from the discovery service and isn't the key in the store. The adapter below
 * derives that key from the category and the URL.
 */
export interface QuickAccessDApp {
  id: string;
  title: string;
  url: string;
  icon: string;
  categories: string[];
  description: string;
}

/**
 * The same URL may appear under two categories, but only once under each: `game_a` and `swap_a`
 * are two entries. A dApp without categories gets an underscore and its URL, as in `_a`. There is
 * no sort comparer, so the dApps keep the order in which they were passed.
 */
const quickAccessDApps = createEntityAdapter({
  selectId: ({ categories, url }: QuickAccessDApp) => `${categories[0] ?? ''}_${url}`,
});

/** This selector takes `state.app.quickAccessDApps`, not the whole state. */
export const { selectAll: selectAllDApps } = quickAccessDApps.getSelectors();

export type ExpiredSessionType = 'token' | 'password';

export interface BackToDAppModal {
  isVisible: boolean;
  actionType?: string;
}

export interface ChainsNotEnabledModal {
  isVisible: boolean;
  chainNames: string[];
  metadata?: { name?: string; url?: string; icon?: string };
}

/**
 * Read once, when this module is loaded. Later changes reach the state only through the two update
 * actions.
 */
const sizes = screen.getSizes();

/**
 * The casts widen the types that TypeScript would infer. Without its cast, `appLoading` would be a
 * plain boolean and couldn't take a text. `isInternetReachable` starts as `undefined`, which means
 * not checked yet and differs from `false`.
 */
const initialState = {
  isUnlocked: false,
  isReady: false,
  /** Whether the loading overlay is shown. A string is shown as its text. */
  appLoading: false as boolean | string,
  quickAccessDApps: quickAccessDApps.getInitialState(),
  highlightedDApps: [] as QuickAccessDApp[],
  expiredSessionType: undefined as ExpiredSessionType | undefined,
  backToDAppModal: { isVisible: false } as BackToDAppModal,
  chainsNotEnabledModal: { isVisible: false, chainNames: [] } as ChainsNotEnabledModal,
  common: DEFAULT_COMMON_CONFIG,
  internalModeEnabled: false,
  isInternetReachable: undefined as boolean | undefined,
  restrictedDApps: [] as string[],
  decodedConfig: DEFAULT_DECODED_CONFIG,
  windowDimensions: sizes.window,
  screenDimensions: sizes.screen,
  /**
   * The device holds wallets that aren't in the stored list, as after a reinstallation on an iPhone. Unlocking with the
   * PIN restores the list.
   */
  isWalletListLost: false,
  /** An older version of the app has left wallets that still have to be migrated. */
  hasLegacyWallet: false,
};

const appSlice = createSlice({
  name: 'app',
  initialState,
  reducers: {
    // Changes this flag alone, whereas the event `appUnlocked` also ends the loading state.
    setIsUnlocked(state, { payload }: PayloadAction<boolean>) {
      state.isUnlocked = payload;
    },
    setIsReady(state, { payload }: PayloadAction<boolean>) {
      state.isReady = payload;
    },
    setAppLoading(state, { payload }: PayloadAction<boolean | string>) {
      state.appLoading = payload;
    },
    // Replaces the whole collection: a dApp that isn't in the payload disappears, and an empty
    // array clears the list.
    setQuickAccessDApps(state, { payload }: PayloadAction<QuickAccessDApp[]>) {
      quickAccessDApps.setAll(state.quickAccessDApps, payload);
    },
    setExpiredSessionType(state, { payload }: PayloadAction<ExpiredSessionType | undefined>) {
      state.expiredSessionType = payload;
    },
    // Replaces the whole object, so hiding the modal with `{ isVisible: false }` also drops its
    // `actionType`.
    setBackToDAppModal(state, { payload }: PayloadAction<BackToDAppModal>) {
      state.backToDAppModal = payload;
    },
    setChainsNotEnabledModal(state, { payload }: PayloadAction<ChainsNotEnabledModal>) {
      state.chainsNotEnabledModal = payload;
    },
    setHasLegacyWallet(state, { payload }: PayloadAction<boolean>) {
      state.hasLegacyWallet = payload;
    },
    // Doesn't merge the payload with the defaults. An optional field that the payload lacks is
    // `undefined` afterwards, so readers need their own fallback.
    setCommon(state, { payload }: PayloadAction<CommonConfig>) {
      state.common = payload;
    },
    setIsInternetReachable(state, { payload }: PayloadAction<boolean | undefined>) {
      state.isInternetReachable = payload;
    },
    setRestrictedDApps(state, { payload }: PayloadAction<string[]>) {
      state.restrictedDApps = payload;
    },
    setDecodedConfig(state, { payload }: PayloadAction<DecodedConfig>) {
      state.decodedConfig = payload;
    },
    // Merges: `{ height: 1 }` keeps the width. `Object.assign` also copies a key whose value is
    // `undefined`, so leave out a side that shall stay.
    updateWindowDimensions(state, { payload }: PayloadAction<Partial<Size>>) {
      Object.assign(state.windowDimensions, payload);
    },
    updateScreenDimensions(state, { payload }: PayloadAction<Partial<Size>>) {
      Object.assign(state.screenDimensions, payload);
    },
  },
  extraReducers: builder =>
    builder
      .addCase(appUnlocked, state => {
        state.isUnlocked = true;
        // Hides the overlay of the lock screen in the same update, so that the home screen renders only once.
        state.appLoading = false;
      })
      .addCase(appLocked, state => {
        state.isUnlocked = false;
      })
      .addCase(walletsMatched, state => {
        state.isWalletListLost = false;
        state.hasLegacyWallet = false;
      })
      .addCase(walletsWiped, state => {
        // Leaves `isWalletListLost` as it is, in contrast to `walletsMatched`.
        state.hasLegacyWallet = false;
      })
      .addCase(walletReset, state => {
        state.isUnlocked = false;
        state.isWalletListLost = false;
      }),
});

export const {
  setIsUnlocked,
  setIsReady,
  setAppLoading,
  setQuickAccessDApps,
  setExpiredSessionType,
  setBackToDAppModal,
  setChainsNotEnabledModal,
  setHasLegacyWallet,
  setCommon,
  setIsInternetReachable,
  setRestrictedDApps,
  setDecodedConfig,
  updateWindowDimensions,
  updateScreenDimensions,
} = appSlice.actions;
export const appReducer = appSlice.reducer;
