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

/** The network fee of a quote, as the form shows it. */
export interface NetworkFee {
  /** Identifies the provider, the route and the tokens. */
  way: string;
  gas: bigint;
  /** `undefined` if the gas price is unknown. */
  cost?: DexNetworkCost;
}

interface TypedAmount {
  field: Field;
  amount: string;
}

const initialState = {
  /** Asset ids, made by `Sig.craft`. */
  tokenIn: undefined as string | undefined,
  tokenOut: undefined as string | undefined,
  /** The typed amount, updated once the user pauses. Quotes are fetched for it. */
  amount: '',
  typingAmount: '',
  /** The side whose amount was typed. */
  independentField: Field.TokenIn as Field,
  currentPairId: undefined as string | undefined,
  networkFee: undefined as NetworkFee | undefined,
  /** The gas that the last swap needed, if it was stopped because its fee was too far above the one shown. */
  neededGas: undefined as Pick<NetworkFee, 'way' | 'gas'> | undefined,
  handlingQuote: false,
  /** The latest message about the swap in progress, or about one that has just ended. */
  progress: undefined as ProgressMessage | undefined,
  /** Tokens that were chosen from search results. The loaded pages of the token list may not contain them. */
  foundTokens: {} as Partial<Record<string, DexToken>>,
  userConfigs: userConfigs.getInitialState(),
};

const dexSlice = createSlice({
  name: 'dex',
  initialState,
  reducers: {
    /** Choosing the token of the other side reverses the pair. */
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
    /** Clears the amounts and the chosen quote, but keeps the tokens. */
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
    /**
     * Removes the shown fee, because the swap would cost more than twice as much. The swap button stays disabled until
     * the new fee is shown.
     */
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
