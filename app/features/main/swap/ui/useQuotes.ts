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

// Hooks that read the quotes for the form's present input. The open swap screen keeps them up to date.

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
 * Reads a text, a number or a flag from the chosen quote. Each response replaces the quote, every ten seconds, but the
 * component re-renders only if this value changes.
 */
export const useQuoted = <Value>(read: (quote: DexQuote) => Value): Value | undefined =>
  useAppSelector(state => {
    const quote = selectCurrentQuote(state);
    return quote && read(quote);
  });

/** Whether there is no quote yet, but a request is in progress. */
export const useIsAwaitingQuote = (): boolean =>
  useAppSelector(state => selectAreQuotesBusy(state) && !selectCurrentQuote(state));

export const useIsDexQuotesError = () => useAppSelector(selectQuotesError);
export const useIsHandlingQuote = (): boolean => useAppSelector(({ dex }) => dex.handlingQuote);

/** The amounts of both sides. One was typed, and the other comes from the quote. */
export function useCurrentQuoteAmounts(): Partial<Record<Field, string>> {
  const typed = useDexTypingAmount();
  const independent = useDexIndependentField();
  const other = independent === Field.TokenIn ? Field.TokenOut : Field.TokenIn;
  const quoted = useQuoted(({ amounts }) => amounts[other].toSignificant(8));
  return { [independent]: typed, [other]: quoted };
}

/**
 * Whether the account has less of the sold token than the swap may take. `false` until the balance and a quote are
 * known. While quotes are refetched, the last one counts.
 */
export const useIsBalanceInsufficient = (): boolean =>
  useAppSelector(state => {
    const quote = selectCurrentQuote(state);
    if (!quote) return false;
    return selectDexBalance(state, quote.params.tokenIn)?.lessThan(quote.maximumAmountIn) ?? false;
  });

/** Which side's amount can be typed, on the sold token's chain. */
export function useRoutingDirections(): Direction[] {
  const [chainId = -1] = useDexChainIds();
  try {
    return Dex.getSupportedDirections(chainId);
  } catch {
    return [];
  }
}
