import { createEntityAdapter, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { WalletAccount, WalletData } from '../walletRecords';
import { walletReset } from './walletEvents';

const accounts = createEntityAdapter({ selectId: ({ address }: WalletAccount) => address });
const wallets = createEntityAdapter<WalletData>();

/** The last cloud backup of a wallet; its data is null once the backup is known to be gone. */
export interface CloudSyncActivity {
  data: { id: string } | null;
  /** Milliseconds since the epoch. */
  syncedAt: number;
}

const initialState = {
  accounts: accounts.getInitialState(),
  wallets: wallets.getInitialState(),
  /** By wallet id. */
  cloudSyncActivities: {} as Record<string, CloudSyncActivity>,
  migratedFromLegacy: false,
};

export type WalletSliceState = typeof initialState;

const walletSlice = createSlice({
  name: 'wallet',
  initialState,
  reducers: {
    /** A wallet whose id is present stays unchanged; its accounts are brought up to date. */
    addWallet(
      state,
      { payload }: PayloadAction<{ wallet: WalletData; accounts: WalletAccount[] }>,
    ) {
      wallets.addOne(state.wallets, payload.wallet);
      accounts.upsertMany(state.accounts, payload.accounts);
    },
    setMigratedFromLegacy(state, { payload }: PayloadAction<boolean>) {
      state.migratedFromLegacy = payload;
    },
  },
  extraReducers: builder =>
    builder.addCase(walletReset, state => {
      wallets.removeAll(state.wallets);
      accounts.removeAll(state.accounts);
    }),
});

export const { addWallet, setMigratedFromLegacy } = walletSlice.actions;
export const walletReducer = walletSlice.reducer;
