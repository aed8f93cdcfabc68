/*
 * Serves exchange rates for any listed currency, all derived from one table based on the US
 * dollar.
 */
import { json, Refusal } from '../http/answers.ts';
import type { Routes } from '../http/routes.ts';

/** Units of each currency per US dollar. */
export const USD_RATES: Readonly<Record<string, number>> = {
  usd: 1,
  vnd: 25_400,
  cny: 7.25,
  eur: 0.92,
  gbp: 0.79,
  jpy: 157,
  krw: 1_390,
  myr: 4.42,
  php: 58.5,
  sgd: 1.35,
};

/** The exchange-rate service. */
export const rateRoutes: Routes = {
  'GET /v2/prices/:currency': (_request, { currency = '' }) => {
    const base = USD_RATES[currency];
    if (!base) throw new Refusal(404, `No rates for ${currency}`);
    // For "eur", the dollar becomes 1 / 0.92, about 1.087, and the euro itself becomes 1.
    const rates = Object.entries(USD_RATES).map(([code, rate]) => [code, rate / base]);
    return json({ result: Object.fromEntries(rates) });
  },
};
