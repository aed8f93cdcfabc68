import { createEntityAdapter, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { moveAssetIds } from 'app/core/store/moveAssetIds';
import {
  accountsForgotten,
  networkMoved,
  singleChainChosen,
  walletReset,
} from 'app/core/store/walletEvents';
import type { DexNetworkCost } from 'kits/swap';
import type { ProgressMessage } from '../rules/toProgressMessage';
import type { DexToken } from './dexToken';

export const Field = { TokenIn: 'tokenIn', TokenOut: 'tokenOut' } as const;
export type Field = (typeof Field)[keyof typeof Field];

export interface DexUserConfigs {
  account: string;
  /** Basis points. */
  slippageTolerance: 'auto' | number;
}

const userConfigs = createEntityAdapter({ selectId: ({ account }: DexUserConfigs) => account });

const otherField = (field: Field): Field =>
  field === Field.TokenIn ? Field.TokenOut : Field.TokenIn;

/** What the network takes for a way to swap two tokens, as the form shows it. */
export interface NetworkFee {
  /** Provider, route and tokens. */
  way: string;
  gas: bigint;
  /** Absent when nobody tells the price. */
  cost?: DexNetworkCost;
}

interface TypedAmount {
  field: Field;
  amount: string;
}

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
  networkFee: undefined as NetworkFee | undefined,
  /** What a swap would have needed that its quote didn't tell. */
  neededGas: undefined as Pick<NetworkFee, 'way' | 'gas'> | undefined,
  handlingQuote: false,
  /** Of the swap that is under way, or has just ended. */
  progress: undefined as ProgressMessage | undefined,
  /** Listed tokens that were chosen from a search: the list that is loaded may not reach as far. */
  foundTokens: {} as Partial<Record<string, DexToken>>,
  userConfigs: userConfigs.getInitialState(),
};

const dexSlice = createSlice({
  name: 'dex',
  initialState,
  reducers: {
    /** Choosing what the other side holds swaps the two. */
    selectToken(state, { payload }: PayloadAction<{ field: Field; tokenId?: string }>) {
      const { field, tokenId } = payload;
      const other = otherField(field);
      const last = state[field];
      if (last !== tokenId) state.currentPairId = undefined;
      state[field] = tokenId;
      if (!tokenId || state[other]?.toLowerCase() !== tokenId.toLowerCase()) return;
      state[other] = last;
      state.independentField = otherField(state.independentField);
    },
    setAmount(state, { payload: { field, amount } }: PayloadAction<TypedAmount>) {
      state.independentField = field;
      state.amount = amount;
    },
    setTypingAmount(state, { payload: { field, amount } }: PayloadAction<TypedAmount>) {
      state.independentField = field;
      state.typingAmount = amount;
    },
    /** The typed amount stays with its token. */
    reverse(state) {
      const { tokenIn, tokenOut } = state;
      if (!tokenIn && !tokenOut) return;
      state.currentPairId = undefined;
      state.tokenIn = tokenOut;
      state.tokenOut = tokenIn;
      state.independentField = otherField(state.independentField);
    },
    /** Leaves the tokens for the next swap. */
    softClean(state) {
      state.amount = '';
      state.typingAmount = '';
      state.independentField = Field.TokenIn;
      state.currentPairId = undefined;
      state.neededGas = undefined;
    },
    setCurrentPairId(state, { payload }: PayloadAction<string | undefined>) {
      state.currentPairId = payload;
    },
    setNetworkFee(state, { payload }: PayloadAction<NetworkFee>) {
      state.networkFee = payload;
    },
    /** The swap needs so much gas, or its price has leapt up. Nothing is swapped before the new fee is there. */
    rejectNetworkFee(state, { payload }: PayloadAction<Pick<NetworkFee, 'way' | 'gas'>>) {
      state.neededGas = payload;
      state.networkFee = undefined;
    },
    setHandlingQuote(state, { payload }: PayloadAction<boolean>) {
      state.handlingQuote = payload;
    },
    setProgress(state, { payload }: PayloadAction<ProgressMessage | undefined>) {
      state.progress = payload;
    },
    rememberToken(state, { payload }: PayloadAction<DexToken>) {
      state.foundTokens[payload.proxyId] = payload;
    },
    updateUserConfigs(
      state,
      {
        payload: { account, configs },
      }: PayloadAction<{ account: string; configs: Pick<DexUserConfigs, 'slippageTolerance'> }>,
    ) {
      userConfigs.upsertOne(state.userConfigs, { ...configs, account });
    },
  },
  extraReducers: builder =>
    builder
      .addCase(singleChainChosen, (state, { payload: { coin } }) => {
        state.tokenIn = coin;
        state.tokenOut = undefined;
        state.currentPairId = undefined;
      })
      .addCase(networkMoved, (state, { payload }) => moveAssetIds(state, payload))
      .addCase(accountsForgotten, (state, { payload: accounts }) => {
        userConfigs.removeMany(state.userConfigs, accounts);
      })
      .addCase(walletReset, state => {
        userConfigs.removeAll(state.userConfigs);
      }),
});

export const dexReducer = dexSlice.reducer;
export const dexActions = dexSlice.actions;
export const dexConfigActions = userConfigs.getSelectors();
