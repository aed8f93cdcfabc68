/*
 * Keeps the user's settings in one slice, from the auto-lock delay to the choice of tabs. Most
 * actions replace a single field; the exceptions are the experimental switch, which can also clear
 * the tab choices, and the tab toggle, which merges. A wallet reset from outside the slice
 * rebuilds the state from the initial values and carries a few fields over. Hooks and
 * `dispatchAutoLock` reach the slice through its exported actions.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { walletReset } from 'app/core/store/walletEvents';
import type { BiometryType } from 'app/platform/credentials/types';
import { BottomTab } from './BottomTab';
import { Currencies, type Currency } from './currencies';

export interface AutoLockDelay {
  /** Seconds; 0 stands for never. */
  value: number;
}

/**
 * Only the seconds reach the state: choosing `'5min'` stores `{ value: 300 }`.
 */
export const AUTOLOCK_VALUES = { '2min': 120, '5min': 300, '10min': 600, '30min': 1800 } as const;

export const DEFAULT_AUTOLOCK_VALUE: AutoLockDelay = { value: AUTOLOCK_VALUES['2min'] };

/** The tabs that the user may bring back when the server hides them. */
export type BottomTabToggle = Record<'Browser' | 'RovudAvevov' | 'Discovery', boolean>;

interface SettingsState {
  autoLock: AutoLockDelay;
  biometricType: BiometryType | null;
  isSeedPhraseBackedUp: boolean;
  /** Milliseconds since the epoch; 0 for never. */
  seedPhraseBackupRemindedAt: number;
  defaultChainId: number;
  skipDAppConnectInstruction: boolean;
  showBalance: boolean;
  isOnboarded: boolean;
  /**
   * The whole entry from `Currencies` and not just its code, so readers get the sign and flag
   * without a lookup.
   */
  currency: Currency;
  hideTinyAmount: boolean;
  singleChainModeEnabled: boolean;
  experimentalEnabled: boolean;
  bottomTabToggle: BottomTabToggle;
  excludeUnverifiedAssets: boolean;
}

/**
 * Shared by the initial state and by `setExperimentalEnabled`, so both mean the same by "no tab
 * brought back".
 */
const NO_TAB_BROUGHT_BACK: BottomTabToggle = {
  [BottomTab.Browser]: false,
  [BottomTab.RovudAvevov]: false,
  [BottomTab.Discovery]: false,
};

const initialState: SettingsState = {
  autoLock: DEFAULT_AUTOLOCK_VALUE,
  biometricType: null,
  isSeedPhraseBackedUp: false,
  seedPhraseBackupRemindedAt: 0,
  defaultChainId: 2020,
  skipDAppConnectInstruction: false,
  showBalance: true,
  isOnboarded: true,
  currency: Currencies.usd,
  hideTinyAmount: false,
  singleChainModeEnabled: false,
  experimentalEnabled: false,
  bottomTabToggle: NO_TAB_BROUGHT_BACK,
  excludeUnverifiedAssets: true,
};

/**
 * Reducers write to an Immer draft. Setting a primitive to the value it already has leaves the
 * state object the same, so nothing that selects it renders again.
 */
const settingsSlice = createSlice({
  name: 'settings',
  initialState,
  reducers: {
    setAutoLock(state, { payload }: PayloadAction<AutoLockDelay>) {
      state.autoLock = payload;
    },
    setBiometricType(state, { payload }: PayloadAction<BiometryType | null>) {
      state.biometricType = payload;
    },
    setIsSeedPhraseBackedUp(state, { payload }: PayloadAction<boolean>) {
      state.isSeedPhraseBackedUp = payload;
    },
    setSeedPhraseBackupRemindedAt(state, { payload }: PayloadAction<number>) {
      state.seedPhraseBackupRemindedAt = payload;
    },
    setDefaultChainId(state, { payload }: PayloadAction<number>) {
      state.defaultChainId = payload;
    },
    setSkipDAppConnectInstruction(state, { payload }: PayloadAction<boolean>) {
      state.skipDAppConnectInstruction = payload;
    },
    setShowBalance(state, { payload }: PayloadAction<boolean>) {
      state.showBalance = payload;
    },
    setIsOnboarded(state, { payload }: PayloadAction<boolean>) {
      state.isOnboarded = payload;
    },
    // Takes a full `Currency`; `useCurrency` looks it up by code before dispatching.
    setCurrency(state, { payload }: PayloadAction<Currency>) {
      state.currency = payload;
    },
    setHideTinyAmount(state, { payload }: PayloadAction<boolean>) {
      state.hideTinyAmount = payload;
    },
    setSingleChainModeEnabled(state, { payload }: PayloadAction<boolean>) {
      state.singleChainModeEnabled = payload;
    },
    setExperimentalEnabled(state, { payload }: PayloadAction<boolean>) {
      state.experimentalEnabled = payload;
      // Only switching off clears the tabs. With `Browser` brought back, a payload of `true`
      // leaves it so, while `false` hides it, and switching on again later doesn't restore it.
      if (!payload) state.bottomTabToggle = NO_TAB_BROUGHT_BACK;
    },
    // Merges, so tabs absent from the payload keep their value: `{ Browser: true }` and then `{
    // Discovery: true }` leaves both on. The write goes to the draft, so the shared
    // `NO_TAB_BROUGHT_BACK` object stays unchanged.
    setBottomTabToggle(state, { payload }: PayloadAction<Partial<BottomTabToggle>>) {
      Object.assign(state.bottomTabToggle, payload);
    },
    setExcludeUnverifiedAssets(state, { payload }: PayloadAction<boolean>) {
      state.excludeUnverifiedAssets = payload;
    },
  },
  // A field that isn't both taken from the old state and listed after `...initialState` falls back
  // to its initial value, as `currency` and `autoLock` do. A new setting that must outlive a reset
  // has to be added in both places.
  extraReducers: builder =>
    // A reset keeps the choices that protect the user of the device, such as hidden balances.
    builder.addCase(
      walletReset,
      ({
        biometricType,
        showBalance,
        excludeUnverifiedAssets,
        skipDAppConnectInstruction,
        isOnboarded,
      }) => ({
        ...initialState,
        biometricType,
        showBalance,
        excludeUnverifiedAssets,
        skipDAppConnectInstruction,
        isOnboarded,
      }),
    ),
});

export const {
  setAutoLock,
  setBiometricType,
  setIsSeedPhraseBackedUp,
  setSeedPhraseBackupRemindedAt,
  setDefaultChainId,
  setSkipDAppConnectInstruction,
  setShowBalance,
  setIsOnboarded,
  setCurrency,
  setHideTinyAmount,
  setSingleChainModeEnabled,
  setExperimentalEnabled,
  setBottomTabToggle,
  setExcludeUnverifiedAssets,
} = settingsSlice.actions;
export const settingsReducer = settingsSlice.reducer;
