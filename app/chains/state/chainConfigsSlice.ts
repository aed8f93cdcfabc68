/*
 * Keeps the networks that the wallet knows in one collection, next to the id of the current
 * network and the ids of the active ones. The collection is keyed by `getChainConfigId`, and the
 * two id fields point into it. No reducer checks those pointers: an id may be stored without a
 * network, and removing a network leaves its id behind, so readers have to cope with ids that lead
 * nowhere.
 */
import { createEntityAdapter, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { ChainConfig } from '../ChainConfig';
import { DEFAULT_CHAIN_CONFIGS, DEFAULT_KESTREL_CHAIN_CONFIG } from '../defaultChainConfigs';
import { getChainConfigId } from '../rules/chainConfigId';

const chains = createEntityAdapter<ChainConfig, string>({ selectId: getChainConfigId });

export const KESTREL_CONFIG_ID = getChainConfigId(DEFAULT_KESTREL_CHAIN_CONFIG);

const initialState = {
  // Not built by the adapter: that takes far longer, and the app's start waits for this.
  chainConfigs: {
    ids: DEFAULT_CHAIN_CONFIGS.map(getChainConfigId),
    entities: Object.fromEntries(
      DEFAULT_CHAIN_CONFIGS.map(chain => [getChainConfigId(chain), chain]),
    ),
  },
  currentConfigId: KESTREL_CONFIG_ID,
  activeChainConfigIds: [KESTREL_CONFIG_ID],
};

const chainConfigsSlice = createSlice({
  name: 'chainConfigs',
  initialState,
  reducers: {
    addChainConfig(state, { payload }: PayloadAction<ChainConfig>) {
      // Does nothing if the id is already stored, so adding can't overwrite a network.
      chains.addOne(state.chainConfigs, payload);
    },
    addChainConfigs(state, { payload }: PayloadAction<ChainConfig[]>) {
      chains.addMany(state.chainConfigs, payload);
    },
    editChainConfig(
      state,
      { payload }: PayloadAction<{ id: string; changes: Partial<ChainConfig> }>,
    ) {
      // If the changes alter what the id is made from, the network moves to a new key, but the
      // current and active ids aren't moved along.
      chains.updateOne(state.chainConfigs, payload);
    },
    upsertChainConfigs(state, { payload }: PayloadAction<ChainConfig[]>) {
      // Merges only the top level: a field that is left out keeps its value, a field that is
      // `undefined` overwrites it, and a nested object such as `nativeToken` is replaced whole.
      chains.upsertMany(state.chainConfigs, payload);
    },
    setChainConfigs(state, { payload }: PayloadAction<ChainConfig[]>) {
      chains.setAll(state.chainConfigs, payload);
    },
    removeChainConfig(state, { payload }: PayloadAction<string>) {
      chains.removeOne(state.chainConfigs, payload);
    },
    removeChainConfigs(state, { payload }: PayloadAction<string[]>) {
      chains.removeMany(state.chainConfigs, payload);
    },
    setActiveChainConfigIds(state, { payload }: PayloadAction<string[]>) {
      state.activeChainConfigIds = payload;
    },
    setCurrentConfigId(state, { payload }: PayloadAction<string>) {
      state.currentConfigId = payload;
    },
  },
});

/** These selectors take `state.chainConfigs.chainConfigs`, not the whole state. */
export const {
  selectAll: selectAllChainConfigs,
  selectById: selectChainConfigById,
  selectIds: selectAllChainConfigIds,
} = chains.getSelectors();

export const {
  addChainConfig,
  addChainConfigs,
  editChainConfig,
  upsertChainConfigs,
  setChainConfigs,
  removeChainConfig,
  removeChainConfigs,
  setActiveChainConfigIds,
  setCurrentConfigId,
} = chainConfigsSlice.actions;
export const chainConfigsReducer = chainConfigsSlice.reducer;
