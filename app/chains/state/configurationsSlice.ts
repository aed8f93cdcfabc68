import { createEntityAdapter, createSlice, type PayloadAction } from '@reduxjs/toolkit';

/** What the server can do on a chain. */
export interface ChainConfigV3 {
  chainId: number;
  enabled: boolean;
  /** The JSON-RPC methods whose outcome the server can foretell. */
  simulation: { enabled: boolean; methods: string[] };
}

const chains = createEntityAdapter({ selectId: ({ chainId }: ChainConfigV3) => chainId });

const configurationsSlice = createSlice({
  name: 'configurations',
  initialState: { chains: chains.getInitialState() },
  reducers: {
    addChainConfigV3(state, { payload }: PayloadAction<ChainConfigV3>) {
      chains.upsertOne(state.chains, payload);
    },
    addChainConfigV3s(state, { payload }: PayloadAction<ChainConfigV3[]>) {
      chains.upsertMany(state.chains, payload);
    },
  },
});

/** They read the collection itself, `state.configurations.chains`. */
export const {
  selectAll: selectAllChainConfigV3s,
  selectById: selectChainConfigV3ById,
  selectIds: selectAllChainConfigV3Ids,
} = chains.getSelectors();

export const { addChainConfigV3, addChainConfigV3s } = configurationsSlice.actions;
export const configurationsReducer = configurationsSlice.reducer;
