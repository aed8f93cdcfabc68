import { createEntityAdapter, createSlice } from '@reduxjs/toolkit';
import { accountsForgotten, singleChainChosen, walletReset } from 'app/core/store/walletEvents';

export const Field = { TokenIn: 'tokenIn', TokenOut: 'tokenOut' } as const;
export type Field = (typeof Field)[keyof typeof Field];

export interface DexUserConfigs {
  account: string;
  /** Basis points. */
  slippageTolerance: 'auto' | number;
}

const userConfigs = createEntityAdapter({ selectId: ({ account }: DexUserConfigs) => account });

const initialState = {
  /** Signature ids. */
  tokenIn: undefined as string | undefined,
  tokenOut: undefined as string | undefined,
  /** What quotes are asked for: the typed amount after a pause. */
  amount: '',
  typingAmount: '',
  /** The side whose amount was typed. */
  independentField: Field.TokenIn as Field,
  currentPairId: undefined as string | undefined,
  handlingQuote: false,
  userConfigs: userConfigs.getInitialState(),
};

const dexSlice = createSlice({
  name: 'dex',
  initialState,
  reducers: {},
  extraReducers: builder =>
    builder
      .addCase(singleChainChosen, (state, { payload: { coin } }) => {
        state.tokenIn = coin;
        state.tokenOut = undefined;
        state.currentPairId = undefined;
      })
      .addCase(accountsForgotten, (state, { payload: accounts }) => {
        userConfigs.removeMany(state.userConfigs, accounts);
      })
      .addCase(walletReset, state => {
        userConfigs.removeAll(state.userConfigs);
      }),
});

export const dexReducer = dexSlice.reducer;
