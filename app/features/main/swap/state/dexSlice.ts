import { createEntityAdapter, createSlice, type PayloadAction } from '@reduxjs/toolkit';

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
  reducers: {
    removeUserConfigs(state, { payload: account }: PayloadAction<string>) {
      userConfigs.removeOne(state.userConfigs, account);
    },
    flushUserConfigs(state) {
      userConfigs.removeAll(state.userConfigs);
    },
  },
});

export const dexActions = dexSlice.actions;
export const dexReducer = dexSlice.reducer;
