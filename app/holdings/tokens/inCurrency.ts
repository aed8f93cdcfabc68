import { BigNumber } from 'bignumber.js';
import type { FungibleToken } from './FungibleToken';

const converted = new WeakMap<FungibleToken, { rate: number | undefined; token: FungibleToken }>();

/**
 * Adds the values in the display currency to a token. One US dollar buys `rate` of that currency. The same record and
 * rate return the same object.
 */
export function inCurrency(token: FungibleToken, rate: number | undefined): FungibleToken {
  const known = converted.get(token);
  if (known && known.rate === rate) return known.token;
  const { usdPrice } = token.exchange;
  const price = rate && usdPrice ? new BigNumber(usdPrice).times(rate).toFixed() : undefined;
  const balance =
    price && token.balance ? new BigNumber(token.balance).times(price).toFixed() : undefined;
  const result = { ...token, exchange: { ...token.exchange, price, balance } };
  converted.set(token, { rate, token: result });
  return result;
}

/**
 * The total value of tokens in the display currency. Test networks count as 0. `undefined` if tokens are held but none
 * of their values is known.
 */
export function sumTokens(
  tokens: readonly FungibleToken[],
  rate: number | undefined,
): BigNumber | undefined {
  const real = tokens.filter(({ isMainnet }) => isMainnet !== false);
  const values = real.flatMap(token => inCurrency(token, rate).exchange.balance ?? []);
  if (values.length === 0 && real.some(({ balance }) => balance !== '0')) return undefined;
  return values.reduce((sum, value) => sum.plus(value), new BigNumber(0));
}
