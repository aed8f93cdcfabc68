/*
 * Keeps the portfolio's local data: tokens and collections added by hand, hidden assets, token
 * colors and view settings. Records of assets are nested by account and then by asset ID, so one
 * account can be changed or dropped without touching the others. Besides its own actions, the
 * slice answers events of the whole wallet: forgotten accounts, a moved network and a reset. Data
 * from an older version enters through a single action, which has an effect only until
 * `complexMigrated` is set.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { moveAssetIds } from 'app/core/store/moveAssetIds';
import { accountsForgotten, networkMoved, walletReset } from 'app/core/store/walletEvents';

export const PortfolioSegment = { Tokens: 0, Collections: 1 } as const;
export type PortfolioSegment = (typeof PortfolioSegment)[keyof typeof PortfolioSegment];

/**
 * A token that was added by hand or migrated. Its `sigId` is also its key in the account's record.
 */
export interface CustomToken {
  account: string;
  sigId: string;
  /**
   * Follows the network when its config ID changes, see `networkMoved`.
   */
  configId: string;
  address: string;
  symbol?: string | null;
  /**
   * Text, not a number. The migration writes an empty string if it can't read the old value.
   */
  decimals: string;
  name?: string;
  logoUrl?: string;
}

export interface CustomCollection {
  sigId: string;
  tokenId: string;
  chainConfigId: string;
  contractAddress: string;
  standard: 'erc721' | 'erc1155';
}

/** By the account's address, then by the asset's `sigId`. */
type PerAccount<Value> = Record<string, Record<string, Value>>;

interface PortfolioState {
  activeSegment: PortfolioSegment;
  /** True marks a hidden asset. */
  ignoreTokens: PerAccount<boolean>;
  customTokens: PerAccount<CustomToken>;
  ignoreCollections: PerAccount<boolean>;
  customCollections: PerAccount<CustomCollection>;
  editingAssetList: boolean;
  /** By chain id and contract address, joined by "_". */
  tokenColors: Record<string, string>;
  /** The portfolio that an older version of the app stored has been migrated. */
  complexMigrated: boolean;
}

/**
 * For example, chain 1 and address 0x1 give `1_0x1`. The address isn't normalized, so another
 * spelling gives another key.
 */
export const toColorKey = (chainId: number, address: string): string => `${chainId}_${address}`;

/**
 * Also the state after a wallet reset, except for `complexMigrated`.
 */
const initialState: PortfolioState = {
  activeSegment: PortfolioSegment.Tokens,
  ignoreTokens: {},
  customTokens: {},
  ignoreCollections: {},
  customCollections: {},
  editingAssetList: false,
  tokenColors: {},
  complexMigrated: false,
};

type OfAccount<Payload = object> = Payload & { account: string };
type HiddenChange = OfAccount<{ sigId: string; nextState?: boolean }>;

/** Only true is written: an asset that is shown has no entry. */
function setHidden(hidden: PerAccount<boolean>, { account, sigId, nextState }: HiddenChange): void {
  // The account's record stays, possibly empty, after its last entry is deleted.
  hidden[account] ??= {};
  // A missing `nextState` counts as false: the call shows the asset and doesn't toggle it.
  if (nextState === true) hidden[account][sigId] = true;
  else delete hidden[account][sigId];
}

/** Adds the records that the account doesn't have yet. If two new records have the same ID, the later one wins. */
function addCustom<Asset extends { sigId: string }>(
  kept: PerAccount<Asset>,
  account: string,
  added: Asset[],
): void {
  const known = kept[account] ?? {};
  // Compares only with the records from before the call, so duplicates within `added` all pass and
  // are settled below.
  const fresh = added.filter(({ sigId }) => !(sigId in known));
  // With a and b known, adding c and a changed a gives a, b and c, with the old a.
  // `Object.fromEntries` lets the last of equal IDs win.
  kept[account] = { ...known, ...Object.fromEntries(fresh.map(asset => [asset.sigId, asset])) };
}

const portfolioSlice = createSlice({
  name: 'portfolio',
  initialState,
  reducers: {
    /** Stores the data that was migrated from an older version of the app. */
    portfolioMigration(
      state,
      {
        payload,
      }: PayloadAction<
        Pick<
          PortfolioState,
          | 'customTokens'
          | 'customCollections'
          | 'ignoreTokens'
          | 'ignoreCollections'
          | 'complexMigrated'
        >
      >,
    ) {
      // `Object.assign` replaces whole records and doesn't merge them, so the payload must already
      // contain the current data, as the thunk's `merge` provides. The payload's flag then blocks
      // further calls.
      if (!state.complexMigrated) Object.assign(state, payload);
    },
    setPortfolioSegment(state, { payload }: PayloadAction<PortfolioSegment>) {
      state.activeSegment = payload;
    },
    setEditingAssetList(state, { payload }: PayloadAction<boolean>) {
      state.editingAssetList = payload;
    },

    setIgnoreToken(state, { payload }: PayloadAction<HiddenChange>) {
      setHidden(state.ignoreTokens, payload);
    },
    clearIgnoreTokens(state, { payload: account }: PayloadAction<string>) {
      // Leaves an empty record, whereas clearing custom tokens deletes the account's key.
      state.ignoreTokens[account] = {};
    },
    setIgnoreCollection(state, { payload }: PayloadAction<HiddenChange>) {
      setHidden(state.ignoreCollections, payload);
    },
    clearIgnoreCollections(state, { payload: account }: PayloadAction<string>) {
      state.ignoreCollections[account] = {};
    },

    addCustomToken(state, { payload }: PayloadAction<CustomToken>) {
      addCustom(state.customTokens, payload.account, [payload]);
    },
    batchCustomTokens(state, { payload }: PayloadAction<OfAccount<{ batch: CustomToken[] }>>) {
      addCustom(state.customTokens, payload.account, payload.batch);
    },
    removeCustomToken(state, { payload }: PayloadAction<OfAccount<{ sigId: string }>>) {
      // Does nothing if the account has no record.
      delete state.customTokens[payload.account]?.[payload.sigId];
    },
    clearAccountCustomTokens(state, { payload: account }: PayloadAction<string>) {
      delete state.customTokens[account];
    },
    addCustomCollection(
      state,
      { payload }: PayloadAction<OfAccount<{ collection: CustomCollection }>>,
    ) {
      addCustom(state.customCollections, payload.account, [payload.collection]);
    },
    removeCustomCollection(state, { payload }: PayloadAction<OfAccount<{ sigId: string }>>) {
      delete state.customCollections[payload.account]?.[payload.sigId];
    },
    clearAccountCustomCollection(state, { payload: account }: PayloadAction<string>) {
      delete state.customCollections[account];
    },

    updateTokenColor(
      state,
      { payload }: PayloadAction<{ chainId: number; address: string; color: string }>,
    ) {
      state.tokenColors[toColorKey(payload.chainId, payload.address)] = payload.color;
    },
    removeTokenColor(state, { payload: key }: PayloadAction<string>) {
      // Takes the finished key, as `toColorKey` builds it, not chain and address.
      delete state.tokenColors[key];
    },
    clearTokenColors(state) {
      state.tokenColors = {};
    },
  },
  extraReducers: builder =>
    builder
      .addCase(accountsForgotten, (state, { payload: accounts }) => {
        // Hidden collections are kept, in case the user adds the account again.
        for (const account of accounts) {
          delete state.customTokens[account];
          delete state.customCollections[account];
          delete state.ignoreTokens[account];
        }
      })
      .addCase(networkMoved, (state, { payload }) => {
        // The flags carry no network field, so a move can only show in their keys.
        state.ignoreTokens = moveAssetIds(state.ignoreTokens, payload);
        state.ignoreCollections = moveAssetIds(state.ignoreCollections, payload);
        // Custom records name their network by config ID. Those with the old ID get the new one,
        // and the others stay as they are.
        const [oldId, newId] = [getChainConfigId(payload.from), getChainConfigId(payload.to)];
        // The objects are Immer drafts, so assigning to a field is enough to change the state.
        for (const token of Object.values(state.customTokens).flatMap(Object.values<CustomToken>)) {
          if (token?.configId === oldId) token.configId = newId;
        }
        const collections = Object.values(state.customCollections);
        for (const collection of collections.flatMap(Object.values<CustomCollection>)) {
          if (collection?.chainConfigId === oldId) collection.chainConfigId = newId;
        }
      })
      .addCase(walletReset, ({ complexMigrated }) => ({ ...initialState, complexMigrated })),
});

export const {
  portfolioMigration,
  setPortfolioSegment,
  setEditingAssetList,
  setIgnoreToken,
  clearIgnoreTokens,
  setIgnoreCollection,
  clearIgnoreCollections,
  addCustomToken,
  batchCustomTokens,
  removeCustomToken,
  clearAccountCustomTokens,
  addCustomCollection,
  removeCustomCollection,
  clearAccountCustomCollection,
  updateTokenColor,
  removeTokenColor,
  clearTokenColors,
} = portfolioSlice.actions;
export const portfolioReducer = portfolioSlice.reducer;
