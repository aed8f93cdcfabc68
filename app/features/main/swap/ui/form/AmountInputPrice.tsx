/*
 * Shows what one side's amount is worth in the user's currency. The dollar value comes from the
 * quote or from the typed amount times the token's price, and the exchange rate is applied last.
 * Without a rate there is no number at all, while a missing dollar value counts as zero.
 */
import { skipToken } from '@reduxjs/toolkit/query/react';
import { PrettyPrice } from 'app/amounts/PrettyPrice';
import { selectExchangeRate } from 'app/core/rates/selectExchangeRate';
import { useAppSelector } from 'app/core/store/hooks';
import { useFiatTokensQuery } from 'app/holdings/tokens/fiatTokens';
import { getCurrencyAddress } from 'kits/swap';
import { Field } from '../../state/dexSlice';
import { useDexField, useDexIndependentField, useDexTypedAmount } from '../useDexForm';
import { useDexTokenFallback } from '../useDexTokens';
import { useQuoted } from '../useQuotes';

const A_MILLION = 1_000_000;

/** The value of one side's amount, from the quote or else from the token's price. */
export function AmountInputPrice({ field }: { field: Field }) {
  const isWrap = useQuoted(({ wrapInfo }) => wrapInfo !== undefined);
  const isIndependent = useDexIndependentField() === field;
  const quoted = useQuoted(quote =>
    field === Field.TokenIn ? quote.amountInUsd : quote.amountOutUsd,
  );
  const byPrice = useTypedValue(field);
  // A wrap gives one coin for one, so the typed amount holds for both sides. Otherwise it
  // describes just the side it was typed on. Before a quote, 2 tokens at 3 dollars show 6 dollars
  // there and zero on the other side.
  const isByPrice = isWrap || (isIndependent && quoted === undefined);
  const dollars = isByPrice ? byPrice : quoted;
  const rate = useAppSelector(selectExchangeRate);
  return (
    <PrettyPrice
      variant="body-s"
      color="text-subdued"
      minimum={MinimumAmount}
      // The amount beside it needs the space.
      abbreviate={A_MILLION}
    >
      {rate === undefined ? undefined : (dollars ?? 0) * rate}
    </PrettyPrice>
  );
}

/** The typed amount in US dollars, at the price of this side's token. */
function useTypedValue(field: Field): number {
  // An empty or unreadable amount becomes 0 instead of NaN.
  const typed = Number(useDexTypedAmount()) || 0;
  const id = useDexField(field);
  const currency = useDexTokenFallback(id)?.currency;
  const { data } = useFiatTokensQuery(
    currency
      ? { tokens: [{ chain_id: currency.chainId, address: getCurrencyAddress(currency) }] }
      : skipToken,
  );
  return typed * Number(data?.entities[id]?.price.usdPrice ?? 0);
}
