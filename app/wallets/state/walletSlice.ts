/*
 * Keeps wallets and accounts in two normalized tables, next to a record of each wallet's last
 * cloud backup. The two tables point at each other: a wallet lists the addresses of its accounts,
 * and an account names one wallet by `walletId`. An address can be listed by several wallets but
 * has a single account entry, so reducers that take an account away first change the wallets and
 * then let `dropAccounts` decide whether the entry goes or passes to another wallet. Events from
 * elsewhere in the app reach the same tables through `extraReducers`.
 */
import {
  createEntityAdapter,
  createSlice,
  isAnyOf,
  type PayloadAction,
  type Update,
} from '@reduxjs/toolkit';
import {
  type AddedWallet,
  addressAdded,
  privateKeyAdded,
  seedWalletAdded,
  seedWalletCreated,
  walletReset,
  walletsMatched,
  walletsWiped,
  zivederWalletAdded,
} from 'app/core/store/walletEvents';
import type { GoogleUser } from 'app/platform/googleAccount/types';
import { canSign } from 'kits/wallet/WalletType';
import type { WalletAccount, WalletData } from '../walletRecords';

/**
 * Accounts are keyed by the address exactly as given, so two spellings of one address that differ
 * in case would be two entries.
 */
export const accountAdapter = createEntityAdapter({
  selectId: ({ address }: WalletAccount) => address,
});
export const walletAdapter = createEntityAdapter<WalletData>();

/** A cloud backup. Its encrypted phrase is removed before the record is stored. */
interface BackupRecord {
  id: string;
  encryptedData?: string;
  metadata?: { name?: string; cloudInfo?: GoogleUser };
}

/** The last cloud backup of a wallet. `data` is null once the backup is known to be gone. */
interface CloudSyncActivity {
  data: Omit<BackupRecord, 'encryptedData'> | null;
  /** Milliseconds since the epoch. */
  syncedAt: number;
}

/**
 * Wiping or resetting the wallets empties the two tables, while `cloudSyncActivities` and
 * `migratedFromLegacy` keep their values.
 */
const initialState = {
  accounts: accountAdapter.getInitialState(),
  wallets: walletAdapter.getInitialState(),
  /** By wallet id. */
  cloudSyncActivities: {} as Record<string, CloudSyncActivity>,
  migratedFromLegacy: false,
};

export type WalletSliceState = typeof initialState;

const toAddresses = (accounts: WalletAccount[]) => accounts.map(({ address }) => address);
/**
 * A `Set` keeps the first position of a repeated address: `['0xa', '0xb', '0xa']` becomes `['0xa',
 * '0xb']`.
 */
const withoutRepeats = (addresses: string[]) => [...new Set(addresses)];

const removeEverything = (state: WalletSliceState) => {
  walletAdapter.removeAll(state.wallets);
  accountAdapter.removeAll(state.accounts);
};

/** Removes accounts. If another wallet has an account as well, the account stays and becomes that wallet's. */
function dropAccounts(state: WalletSliceState, addresses: string[]): void {
  // The caller must have taken the address off the wallet that loses it, because any wallet that
  // still lists it counts as a holder here.
  for (const id of addresses) {
    const holders = Object.values(state.wallets.entities).filter(wallet =>
      wallet.addresses.includes(id),
    );
    // A wallet that can sign goes before one that can't, whatever their order. With holders W1,
    // which can't sign, and W2, which can, the account goes to W2; with W1 alone it goes to W1;
    // with no holder it is deleted.
    const heir = holders.find(({ type }) => canSign(type)) ?? holders[0];
    if (heir) {
      // `type` changes together with `walletId`, so the account doesn't keep the type of the
      // wallet it left.
      const changes = { walletId: heir.id, type: heir.type };
      accountAdapter.updateOne(state.accounts, { id, changes });
    } else accountAdapter.removeOne(state.accounts, id);
  }
}

const walletSlice = createSlice({
  name: 'wallet',
  initialState,
  reducers: {
    /** If the wallet's ID is already listed, the wallet stays unchanged, and only its accounts are updated. */
    addWallet(state, { payload }: PayloadAction<AddedWallet>) {
      walletAdapter.addOne(state.wallets, payload.wallet);
      accountAdapter.upsertMany(state.accounts, payload.accounts);
    },
    removeWallet(state, { payload }: PayloadAction<{ walletId: string; accounts: string[] }>) {
      // The wallet goes first. If it were still in the table, `dropAccounts` would find it as a
      // holder and keep its accounts.
      walletAdapter.removeOne(state.wallets, payload.walletId);
      dropAccounts(state, payload.accounts);
    },
    /** Sets the order of a wallet's accounts. */
    updateAccountsInWallet(
      state,
      { payload }: PayloadAction<{ walletId: string; accounts: WalletAccount[] }>,
    ) {
      const wallet = state.wallets.entities[payload.walletId];
      // Only the wallet's list is replaced. The account entries are left as they are, and an
      // unknown wallet changes nothing.
      if (wallet) wallet.addresses = withoutRepeats(toAddresses(payload.accounts));
    },
    addAccountsIntoWallet(
      state,
      { payload }: PayloadAction<{ walletId: string; accounts: WalletAccount[] }>,
    ) {
      const wallet = state.wallets.entities[payload.walletId];
      // Without this check, accounts would be stored that point at a wallet the table doesn't
      // have.
      if (!wallet) return;
      const added = toAddresses(payload.accounts);
      // Known addresses keep their place and new ones go to the end: `['0xa']` with `['0xa',
      // '0xb']` added gives `['0xa', '0xb']`.
      wallet.addresses = withoutRepeats([...wallet.addresses, ...added]);
      accountAdapter.upsertMany(state.accounts, payload.accounts);
    },
    removeAccountFromWallet(
      state,
      { payload }: PayloadAction<{ walletId: string; account: WalletAccount }>,
    ) {
      const wallet = state.wallets.entities[payload.walletId];
      if (!wallet) return;
      const { address } = payload.account;
      // The address has to leave this list before `dropAccounts` looks for other holders, or this
      // wallet could inherit its own account.
      wallet.addresses = wallet.addresses.filter(candidate => candidate !== address);
      dropAccounts(state, [address]);
    },
    updateAccounts(state, { payload }: PayloadAction<Update<WalletAccount, string>[]>) {
      accountAdapter.updateMany(state.accounts, payload);
    },
    setWalletNickname(state, { payload }: PayloadAction<{ id: string; nickname: string }>) {
      const { id, nickname } = payload;
      walletAdapter.updateOne(state.wallets, { id, changes: { nickname } });
    },
    setAccountNickname(
      state,
      { payload }: PayloadAction<{ walletId: string; address: string; nickname: string }>,
    ) {
      const { address: id, nickname } = payload;
      // The nickname belongs to the address, so it shows in every wallet that lists this account.
      // An unknown address is ignored.
      accountAdapter.updateOne(state.accounts, { id, changes: { nickname } });
    },
    recordSyncActivity: {
      // The phrase is dropped while the action is built, so the dispatched action doesn't carry it
      // either. The clock is read here too, which keeps the reducer pure.
      prepare: ({ encryptedData: _, ...data }: BackupRecord) => ({
        payload: { data, syncedAt: Date.now() },
      }),
      reducer(state, { payload }: PayloadAction<{ data: { id: string }; syncedAt: number }>) {
        state.cloudSyncActivities[payload.data.id] = payload;
      },
    },
    removeSyncActivity(state, { payload: walletId }: PayloadAction<string>) {
      const activity = state.cloudSyncActivities[walletId];
      // The entry and its `syncedAt` stay, so a wallet whose backup is gone can be told from one
      // that has no record.
      if (activity) activity.data = null;
    },
    setMigratedFromLegacy(state, { payload }: PayloadAction<boolean>) {
      state.migratedFromLegacy = payload;
    },
  },
  extraReducers: builder =>
    builder
      .addCase(walletsMatched, (state, { payload }) => {
        // `setAll` replaces the whole table, so wallets and accounts missing from the payload
        // disappear.
        walletAdapter.setAll(state.wallets, payload.wallets);
        accountAdapter.setAll(state.accounts, payload.accounts);
      })
      .addCase(seedWalletCreated, (state, { payload }) => {
        accountAdapter.setAll(state.accounts, payload.accounts);
        walletAdapter.addOne(state.wallets, payload.wallet);
      })
      .addCase(addressAdded, (state, { payload }) => {
        // `addMany` doesn't overwrite: if a phrase has the watched address too, the account that can sign stays.
        accountAdapter.addMany(state.accounts, payload.accounts);
        walletAdapter.upsertOne(state.wallets, payload.wallet);
      })
      .addMatcher(
        isAnyOf(seedWalletAdded, privateKeyAdded, zivederWalletAdded),
        (state, { payload }) => {
          // Unlike a watched address, these accounts overwrite an existing entry: an address that
          // was stored before takes the `walletId` and `type` of the payload.
          accountAdapter.upsertMany(state.accounts, payload.accounts);
          walletAdapter.upsertOne(state.wallets, payload.wallet);
        },
      )
      .addMatcher(isAnyOf(walletsWiped, walletReset), removeEverything),
});

export const {
  addWallet,
  removeWallet,
  updateAccountsInWallet,
  addAccountsIntoWallet,
  removeAccountFromWallet,
  updateAccounts,
  setWalletNickname,
  setAccountNickname,
  recordSyncActivity,
  removeSyncActivity,
  setMigratedFromLegacy,
} = walletSlice.actions;
export const walletReducer = walletSlice.reducer;
