import { useAppSelector } from 'app/core/store/hooks';
import type { DexQuote, Direction } from 'kits/swap';
import { Dex } from '../state/Dex';
import { Field } from '../state/dexSlice';
import {
  selectAreQuotesBusy,
  selectCurrentQuote,
  selectQuotes,
  selectQuotesError,
} from '../state/quotes';
import { useDexChainIds, useDexIndependentField, useDexTypingAmount } from './useDexForm';
import { useDexBalance } from './useDexTokens';

// The answer to what the form asks for now, which the open swap screen keeps fresh.

const NO_QUOTES: DexQuote[] = [];

/** Whether quotes are being asked for, and those that are there. */
export const useDexQuotes = () =>
  [useAppSelector(selectAreQuotesBusy), useAppSelector(selectQuotes) ?? NO_QUOTES] as const;

/** Whether quotes are being asked for, and the one that would be swapped. */
export const useCurrentQuote = () =>
  [useAppSelector(selectAreQuotesBusy), useAppSelector(selectCurrentQuote)] as const;

export const useIsDexQuotesError = () => useAppSelector(selectQuotesError);
export const useIsHandlingQuote = (): boolean => useAppSelector(({ dex }) => dex.handlingQuote);

/** What either side shows: the one what was typed, the other what the quote says to that. */
export function useCurrentQuoteAmounts(): Partial<Record<Field, string>> {
  const typed = useDexTypingAmount();
  const independent = useDexIndependentField();
  const other = independent === Field.TokenIn ? Field.TokenOut : Field.TokenIn;
  const quoted = useAppSelector(state =>
    selectCurrentQuote(state)?.amounts[other].toSignificant(8),
  );
  return { [independent]: typed, [other]: quoted };
}

/** Whether the account has less of the sold token than the quote may take. Not before both are known. */
export function useIsBalanceInsufficient(): boolean {
  const [isBusy, quote] = useCurrentQuote();
  const balance = useDexBalance(quote?.params.tokenIn);
  return !isBusy && quote !== undefined && balance?.lessThan(quote.maximumAmountIn) === true;
}

/** Which amounts can be typed on the sold token's chain. */
export function useRoutingDirections(): Direction[] {
  const [chainId = -1] = useDexChainIds();
  try {
    return Dex.getSupportedDirections(chainId);
  } catch {
    return [];
  }
}
