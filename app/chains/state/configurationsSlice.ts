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
    addChainConfigV3s(state, { payload }: PayloadAction<ChainConfigV3[]>) {
      chains.upsertMany(state.chains, payload);
    },
  },
});

/** It reads the collection itself, `state.configurations.chains`. */
export const { selectById: selectChainConfigV3ById } = chains.getSelectors();

export const { addChainConfigV3s } = configurationsSlice.actions;
export const configurationsReducer = configurationsSlice.reducer;
