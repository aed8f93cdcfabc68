import { type Currency, getCurrencyAddress } from '../amounts/Currency';
import { CurrencyAmount, Price } from '../amounts/CurrencyAmount';
import { Percent } from '../amounts/Percent';
import type { DexQuote, DexQuoteParams } from '../types';
import type { ServedCoin, ServedQuote } from './readAnswer';

const MILLION = 1_000_000;
const ALL = new Percent(1);
const NONE = new Percent(0);

/** The lowest price impact of each severity, from 1 to 4. */
const SEVERITIES = [0.01, 0.03, 0.05, 0.15];

/** Converts a provider's quote. Throws if it isn't for what was requested. */
export function toQuote(served: ServedQuote, coin: ServedCoin, params: DexQuoteParams): DexQuote {
  const { tokenIn, tokenOut, direction, amount, slippageToleranceBps: slippage } = params;
  const { amount_in, amount_out, way, price_impact, fee } = served;
  const isExactIn = direction === 'exactIn';
  if ((isExactIn ? amount_in : amount_out) !== BigInt(amount)) throw new Error('Another amount');

  const amounts = {
    tokenIn: new CurrencyAmount(tokenIn, amount_in),
    tokenOut: new CurrencyAmount(tokenOut, amount_out),
  };
  const wrapInfo = getWrapInfo(served, params);
  const margin = wrapInfo ? NONE : slippage;
  const most = isExactIn ? amount_in : ALL.add(margin).multiply(amount_in).quotient;
  const least = isExactIn ? ALL.subtract(margin).multiply(amount_out).quotient : amount_out;
  // With a minimum of 0, the swap could take the payment and give nothing.
  if (most === 0n || least === 0n) throw new Error('The quote has an amount of 0');
  if (way.protocol === 'universal' && way.pools) checkEnds(way.pools.tokens, params);
  if (way.protocol === 'proxy' && way.transaction.value > (tokenIn.isNative ? most : 0n)) {
    throw new Error('The transaction takes more coins than the quote says');
  }
  return {
    quoteId: served.quote_id,
    pairId: served.pair_id,
    provider: served.provider,
    isBestTrade: false,
    wrapInfo,
    params,
    amounts,
    amountInUsd: served.amount_in_usd ?? undefined,
    amountOutUsd: served.amount_out_usd ?? undefined,
    maximumAmountIn: new CurrencyAmount(tokenIn, most),
    minimumAmountOut: new CurrencyAmount(tokenOut, least),
    priceImpact:
      price_impact == null
        ? undefined
        : {
            value: new Percent(Math.round(price_impact * MILLION), MILLION),
            severity: SEVERITIES.filter(least => price_impact >= least).length,
          },
    fee: fee
      ? {
          totalFeeUsd: fee.total_usd,
          allocation: fee.allocation?.map(({ type, amount_usd }) => ({
            type,
            amountUsd: amount_usd,
          })),
        }
      : undefined,
    executionPrice: new Price(amounts.tokenIn, amounts.tokenOut),
    tokenOut: { logoUri: served.logo_uri ?? '', currency: tokenOut },
    gas: served.gas,
    coin: { symbol: coin.symbol, priceUsd: coin.price_usd ?? undefined },
    way,
  };
}

/**
 * Returns whether a quote wraps or unwraps the native coin, which needs no pools. That is always one for one, so no
 * slippage applies. Returns `undefined` for all other quotes.
 */
function getWrapInfo({ way, amount_in, amount_out }: ServedQuote, params: DexQuoteParams) {
  if (way.protocol !== 'universal' || way.pools) return undefined;
  const { tokenIn, tokenOut } = params;
  if (tokenIn.isNative === tokenOut.isNative || amount_in !== amount_out) {
    throw new Error(
      `Neither wraps nor unwraps the native coin one for one, but sells ${getCurrencyAddress(tokenIn)}`,
    );
  }
  return tokenIn.isNative ? 'wrap' : 'unwrap';
}

/**
 * Throws unless the path leads from the sold to the bought token. The router counts the minimum amount in the last
 * token of the path, whichever that is.
 */
function checkEnds(path: readonly string[], { tokenIn, tokenOut }: DexQuoteParams): void {
  const leadsTo = (currency: Currency, end: string | undefined) =>
    currency.isNative || currency.address === end;
  if (leadsTo(tokenIn, path[0]) && leadsTo(tokenOut, path.at(-1))) return;
  throw new Error('The pools are for other tokens');
}
