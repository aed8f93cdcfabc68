import { createSelector } from '@reduxjs/toolkit';
import { toRawAmount } from 'app/amounts/toRawAmount';
import { selectCurrentCustomNetwork } from 'app/chains/state/selectChains';
import type { RootState } from 'app/shell/store/store';
import { DEFAULT_SLIPPAGE, type DexQuoteParams, getCurrencyAddress, Percent } from 'kits/swap';
import { type AskedNetwork, getCustomNodeUrl } from './customNodeUrl';
import { dexConfigActions, Field } from './dexSlice';
import { selectDexToken } from './selectDexToken';

const selectOwner = ({ auth }: RootState) => auth.currentAccount?.address ?? '';

/** The slippage tolerance of the current account, in basis points. "auto" is the default. */
export const selectSlippageTolerance = (state: RootState): 'auto' | number =>
  dexConfigActions.selectById(state.dex.userConfigs, selectOwner(state))?.slippageTolerance ??
  'auto';

export const toSlippage = (tolerance: 'auto' | number): Percent =>
  tolerance === 'auto' ? DEFAULT_SLIPPAGE : new Percent(tolerance, 10_000);

export type QuoteQuestion = DexQuoteParams & AskedNetwork;

/**
 * The request for quotes that the form describes. `undefined` if the form is incomplete, or its tokens are on two
 * chains.
 */
export const selectQuoteParams = createSelector(
  [
    selectOwner,
    state => selectDexToken(state, state.dex.tokenIn)?.currency,
    state => selectDexToken(state, state.dex.tokenOut)?.currency,
    state => state.dex.amount,
    state => state.dex.independentField,
    selectSlippageTolerance,
    selectCurrentCustomNetwork,
  ],
  (account, tokenIn, tokenOut, typed, field, tolerance, custom): QuoteQuestion | undefined => {
    if (!account || !tokenIn || !tokenOut || tokenIn.chainId !== tokenOut.chainId) return undefined;
    const isExactIn = field === Field.TokenIn;
    const amount = readUnits(typed, (isExactIn ? tokenIn : tokenOut).decimals);
    if (!amount) return undefined;
    return {
      chainId: tokenIn.chainId,
      account,
      direction: isExactIn ? 'exactIn' : 'exactOut',
      amount,
      tokenIn,
      tokenOut,
      slippageToleranceBps: toSlippage(tolerance),
      customNodeUrl: getCustomNodeUrl(custom, tokenIn.chainId),
    };
  },
);

/** `undefined` for 0, and for text that isn't an amount of the token. */
function readUnits(text: string, decimals: number): string | undefined {
  try {
    const units = toRawAmount(text, decimals);
    return units === '0' ? undefined : units;
  } catch {
    return undefined;
  }
}

/** Whether a response to this request still counts: the form describes the same request, and the user isn't typing. */
export function matchesForm(state: RootState, asked: QuoteQuestion): boolean {
  const { typingAmount, amount } = state.dex;
  const wanted = selectQuoteParams(state);
  return typingAmount === amount && wanted !== undefined && describe(wanted) === describe(asked);
}

const describe = ({ tokenIn, tokenOut, slippageToleranceBps, ...rest }: QuoteQuestion) =>
  [
    rest.chainId,
    rest.customNodeUrl,
    rest.account,
    rest.direction,
    rest.amount,
    getCurrencyAddress(tokenIn),
    getCurrencyAddress(tokenOut),
    slippageToleranceBps.toSignificant(),
  ].join();
