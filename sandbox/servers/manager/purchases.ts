import { json, Refusal } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import { USD_RATES } from '../rates.ts';
import type { World } from '../World.ts';
import { listTokens, requireChain } from './listTokens.ts';

interface Seller {
  readonly currencies: readonly string[];
  /** Of the price, and of each purchase, in US dollars. */
  readonly share: number;
  readonly basicFee: number;
  readonly limits: readonly [least: number, most: number];
}

/** Who is the cheapest changes with the amount. */
const SELLERS: Readonly<Record<string, Seller>> = {
  moonpay: { currencies: ['usd', 'eur', 'gbp'], share: 0.045, basicFee: 0, limits: [30, 2_000] },
  ramp: { currencies: ['usd', 'eur'], share: 0.029, basicFee: 2.5, limits: [5, 10_000] },
  onmeta: { currencies: ['php'], share: 0.02, basicFee: 0.5, limits: [10, 500] },
  transak: { currencies: ['usd', 'jpy', 'vnd'], share: 0.01, basicFee: 9, limits: [15, 3_000] },
};

/** Nobody sells for won. */
const CURRENCIES = [
  { code: 'usd', name: 'US Dollar', precision: 2 },
  { code: 'eur', name: 'Euro', precision: 2 },
  { code: 'gbp', name: 'Pound Sterling', precision: 2 },
  { code: 'php', name: 'Philippine Peso', precision: 2 },
  { code: 'jpy', name: 'Japanese Yen', precision: 0 },
  { code: 'vnd', name: 'Vietnamese Dong', precision: 0 },
  { code: 'krw', name: 'South Korean Won', precision: 0 },
];

/** Sellers deliver on this chain only. */
const KESTREL = 2020;

/** What coins cost where they are sold for everyday money. */
export function purchaseRoutes(world: World): Routes {
  const findToken = (symbol: string | null) =>
    listTokens(requireChain(world, KESTREL)).find(
      token => token.symbol === symbol?.toUpperCase() && !token.isUnverified && token.usdPrice,
    );

  /** Those of the named sellers that take the currency. */
  const findSellers = (query: URLSearchParams) =>
    (query.get('providers') ?? '').split(',').flatMap(id => {
      const seller = SELLERS[id];
      return seller?.currencies.includes(query.get('fiat') ?? '') ? [{ id, ...seller }] : [];
    });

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
          providers: (query.get('providers') ?? '')
            .split(',')
            .filter(id => SELLERS[id]?.currencies.includes(currency.code)),
        })),
      }),

    'GET /wallet-manager/v2/public/purchase/limits': ({ query }) => {
      const limits = findSellers(query).map(seller => seller.limits);
      const rate = getRate(query);
      if (!findToken(query.get('token')) || limits.length === 0) return json({ min: 0, max: 0 });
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
      const isDelivered = query.get('chain_id') === `${KESTREL}`;
      if (!token || !price || !isDelivered) return json({ quotes: [] });
      const quotes = findSellers(query)
        .filter(({ limits: [least, most] }) => dollars >= least && dollars <= most)
        .map(({ id, share, basicFee }) => {
          const fee = dollars * share + basicFee;
          return {
            provider: id,
            symbol: token.symbol,
            amount: Math.max(dollars - fee, 0) / price,
            fee: fee * rate,
          };
        });
      return json({ quotes });
    },
  };
}
