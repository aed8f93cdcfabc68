/*
 * Tells a buyer which currencies, amounts and prices the sellers offer. Prices, limits and fees
 * are reckoned in dollars, and `getRate` gives the units of the buyer's currency per dollar to
 * convert them. Each route first narrows the sellers named in the query with `readProviders`.
 * Coins that can't be delivered yield zero limits or no quotes, whereas an unknown currency is
 * refused there.
 */
import { json, Refusal } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import { USD_RATES } from '../rates.ts';
import { DELIVERY_CHAIN_ID, getFee, SELLERS } from '../sellers.ts';
import type { World } from '../World.ts';
import { listTokens, requireChain } from './listTokens.ts';

/** No seller accepts the last one, won. */
const CURRENCIES = [
  { code: 'usd', name: 'US Dollar', precision: 2 },
  { code: 'eur', name: 'Euro', precision: 2 },
  { code: 'gbp', name: 'Pound Sterling', precision: 2 },
  { code: 'php', name: 'Philippine Peso', precision: 2 },
  { code: 'jpy', name: 'Japanese Yen', precision: 0 },
  { code: 'vnd', name: 'Vietnamese Dong', precision: 0 },
  { code: 'krw', name: 'South Korean Won', precision: 0 },
];

/** Currencies, limits and prices for buying coins with fiat money. */
export function purchaseRoutes(world: World): Routes {
  // Only a verified token with a price can be bought. The query may use small letters, but the
  // listed symbol has to be in capitals to match.
  const findToken = (symbol: string | null) =>
    listTokens(requireChain(world, DELIVERY_CHAIN_ID)).find(
      token => token.symbol === symbol?.toUpperCase() && !token.isUnverified && token.usdPrice,
    );

  const getRate = (query: URLSearchParams): number => {
    const rate = USD_RATES[query.get('fiat') ?? ''];
    if (!rate) throw new Refusal(400, 'No such currency');
    return rate;
  };

  return {
    'GET /wallet-manager/v2/public/purchase/currencies': ({ query, origin }) =>
      json({
        currencies: CURRENCIES.map(currency => ({
          ...currency,
          icon: `${origin}/images/widget/currencies/${currency.code}.svg`,
          providers: readProviders(query, currency.code),
        })),
      }),

    'GET /wallet-manager/v2/public/purchase/limits': ({ query }) => {
      const rate = getRate(query);
      // No limits means an early answer of zeros, since `Math.min()` of nothing is Infinity.
      const limits = readProviders(query).flatMap(id => (SELLERS[id] ? [SELLERS[id].limits] : []));
      if (!findToken(query.get('token')) || limits.length === 0) return json({ min: 0, max: 0 });
      // The widest range that some seller covers, rounded inwards to whole units. Limits of 25 to
      // 500 and 30 to 999 dollars at a rate of 0.9 give 23 to 899.
      return json({
        min: Math.ceil(Math.min(...limits.map(([least]) => least)) * rate),
        max: Math.floor(Math.max(...limits.map(([, most]) => most)) * rate),
      });
    },

    'GET /wallet-manager/v2/public/purchase/quotes': ({ query }) => {
      const token = findToken(query.get('token'));
      const price = token?.usdPrice;
      const rate = getRate(query);
      const dollars = Number(query.get('amount')) / rate;
      const isDelivered = query.get('chain_id') === String(DELIVERY_CHAIN_ID);
      if (!token || !price || !isDelivered) return json({ quotes: [] });
      const quotes = readProviders(query).flatMap(provider => {
        const fee = getFee(provider, query.get('fiat') ?? '', dollars);
        if (fee === undefined) return [];
        // For 90 at a rate of 0.9, `dollars` is 100. A fee of 4 dollars and a price of 2 leave 48
        // coins, and the fee is shown as 3.6.
        return { provider, symbol: token.symbol, amount: (dollars - fee) / price, fee: fee * rate };
      });
      return json({ quotes });
    },
  };
}

/** The providers in the query that accept the currency. */
const readProviders = (query: URLSearchParams, currency = query.get('fiat') ?? ''): string[] =>
  (query.get('providers') ?? '')
    .split(',')
    .filter(id => SELLERS[id]?.currencies.includes(currency));
