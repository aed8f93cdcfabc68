import { useAppSelector } from 'app/core/store/hooks';
import type { DexQuote, Direction } from 'kits/swap';
import { selectDexBalance } from '../state/balances';
import { Dex } from '../state/Dex';
import { Field } from '../state/dexSlice';
import {
  selectAreQuotesBusy,
  selectCurrentQuote,
  selectQuotes,
  selectQuotesError,
} from '../state/quotes';
import { useDexChainIds, useDexIndependentField, useDexTypingAmount } from './useDexForm';

// The answer to what the form asks for now, which the open swap screen keeps fresh.

const NO_QUOTES: DexQuote[] = [];

export const useAreQuotesBusy = (): boolean => useAppSelector(selectAreQuotesBusy);
export const useDexQuotes = (): DexQuote[] => useAppSelector(selectQuotes) ?? NO_QUOTES;

/** Whether the chosen provider offers nothing now, while others do. */
export const useIsProviderLost = (): boolean =>
  useAppSelector(
    state =>
      state.dex.currentPairId !== undefined &&
      selectQuotes(state) !== undefined &&
      selectCurrentQuote(state) === undefined,
  );

/**
 * A text, a number or a flag of the quote that would be swapped: another one with each answer, every ten seconds. Who
 * shows it is drawn again only when it changes.
 */
export const useQuoted = <Value>(read: (quote: DexQuote) => Value): Value | undefined =>
  useAppSelector(state => {
    const quote = selectCurrentQuote(state);
    return quote && read(quote);
  });

/** Whether there is no quote yet, but there may soon be one. */
export const useIsAwaitingQuote = (): boolean =>
  useAppSelector(state => selectAreQuotesBusy(state) && !selectCurrentQuote(state));

export const useIsDexQuotesError = () => useAppSelector(selectQuotesError);
export const useIsHandlingQuote = (): boolean => useAppSelector(({ dex }) => dex.handlingQuote);

/** What either side shows: the one what was typed, the other what the quote says to that. */
export function useCurrentQuoteAmounts(): Partial<Record<Field, string>> {
  const typed = useDexTypingAmount();
  const independent = useDexIndependentField();
  const other = independent === Field.TokenIn ? Field.TokenOut : Field.TokenIn;
  const quoted = useQuoted(({ amounts }) => amounts[other].toSignificant(8));
  return { [independent]: typed, [other]: quoted };
}

/**
 * Whether the account has less of the sold token than the quote may take. Not before both are known; while a
 * quote is asked for anew, the last one tells.
 */
export const useIsBalanceInsufficient = (): boolean =>
  useAppSelector(state => {
    const quote = selectCurrentQuote(state);
    if (!quote) return false;
    return selectDexBalance(state, quote.params.tokenIn)?.lessThan(quote.maximumAmountIn) ?? false;
  });

/** Which amounts can be typed on the sold token's chain. */
export function useRoutingDirections(): Direction[] {
  const [chainId = -1] = useDexChainIds();
  try {
    return Dex.getSupportedDirections(chainId);
  } catch {
    return [];
  }
}
