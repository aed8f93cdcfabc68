import { createEntityAdapter, createSlice, type PayloadAction } from '@reduxjs/toolkit';

/** What the server can do on a chain. */
export interface ChainConfigV3 {
  chainId: number;
  enabled: boolean;
  /** The JSON-RPC methods that the server can simulate. */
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

/** These selectors take `state.configurations.chains`, not the whole state. */
export const {
  selectAll: selectAllChainConfigV3s,
  selectById: selectChainConfigV3ById,
  selectIds: selectAllChainConfigV3Ids,
} = chains.getSelectors();

export const { addChainConfigV3, addChainConfigV3s } = configurationsSlice.actions;
export const configurationsReducer = configurationsSlice.reducer;
