import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { fastImageCleaner } from 'app/core/images/fastImageCleaner';
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { walletReset, walletsMatched, walletsWiped } from 'app/core/store/walletEvents';
import type { WalletAccount } from '../walletRecords';
import { setAccountNickname } from './walletSlice';

export interface AuthState {
  /** The lock uses biometrics. Turning the lock off resets this, though the PIN stays stored behind them. */
  isBiometricEnabled: boolean;
  /** The user has to unlock the app. */
  appLockEnabled: boolean;
  currentAccount: WalletAccount | null;
  /** The link that ends a social sign-in and returns to the app. It grants access, so it is never stored. */
  ssoResponseUrl?: string;
  /** The key share of a created Ziveder wallet has no backup yet. */
  backupShareFailed: boolean;
  /** The Ziveder service may be deleting the wallet's account, though the wallet is still on this device. */
  isDeletionOpen: boolean;
}

const initialState: AuthState = {
  isBiometricEnabled: false,
  appLockEnabled: true,
  currentAccount: null,
  backupShareFailed: false,
  isDeletionOpen: false,
};

const authSlice = createSlice({
  name: 'auth',
  initialState,
  reducers: {
    setBiometricEnabled(state, { payload }: PayloadAction<boolean>) {
      state.isBiometricEnabled = payload;
    },
    setAppLockEnabled(state, { payload }: PayloadAction<boolean>) {
      state.appLockEnabled = payload;
    },
    setCurrentAccount(state, { payload }: PayloadAction<WalletAccount | null>) {
      state.currentAccount = payload;
    },
    setSSOResponseUrl(state, { payload }: PayloadAction<string | undefined>) {
      state.ssoResponseUrl = payload;
    },
    setBackupShareFailed(state, { payload }: PayloadAction<boolean>) {
      state.backupShareFailed = payload;
    },
    setDeletionOpen(state, { payload }: PayloadAction<boolean>) {
      state.isDeletionOpen = payload;
    },
  },
  extraReducers: builder =>
    builder
      .addCase(walletReset, state => {
        state.currentAccount = null;
        state.isBiometricEnabled = false;
        state.backupShareFailed = false;
        state.isDeletionOpen = false;
      })
      .addCase(walletsWiped, state => {
        state.currentAccount = null;
      })
      .addCase(walletsMatched, (state, { payload: { accounts } }) => {
        const current = state.currentAccount?.address;
        const account = accounts.find(({ address }) => address === current) ?? accounts[0];
        state.currentAccount = account ?? null;
      })
      .addCase(setAccountNickname, ({ currentAccount }, { payload }) => {
        const { walletId, address, nickname } = payload;
        if (currentAccount?.walletId === walletId && currentAccount.address === address) {
          currentAccount.nickname = nickname;
        }
      }),
});

export const {
  setBiometricEnabled,
  setAppLockEnabled,
  setCurrentAccount,
  setSSOResponseUrl,
  setBackupShareFailed,
  setDeletionOpen,
} = authSlice.actions;
export const authReducer = authSlice.reducer;

/**
 * Sets or clears the current account. There is no need to await it: the state has changed as soon as the dispatch
 * returns.
 */
export const changeAccount = typedCreateAsyncThunk(
  'auth/changeAccount',
  async (account: WalletAccount | undefined, { dispatch }) => {
    dispatch(setCurrentAccount(account ?? null));
    fastImageCleaner();
  },
);
