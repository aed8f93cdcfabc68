import { EXCHANGE_RATE_URL } from 'app/core/config/buildConfig';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { withinTime } from 'kits/withinTime';
import { z } from 'zod';
import { $validEntries } from '../api/fields';
import { walletManagerApi } from '../api/walletManagerApi';
import { selectExchangeRate } from './selectExchangeRate';
import { setUsdQuotes } from './usdQuotesSlice';

const LIMIT_MS = 10_000;

const $rates = z.object({ result: $validEntries(z.number().positive()) });

/** Units of each currency for one US dollar. */
const fetchUsdRates = (): Promise<Record<string, number>> =>
  withinTime(LIMIT_MS, async signal => {
    const answer = await fetch(`${EXCHANGE_RATE_URL}/v2/prices/usd`, { signal });
    if (!answer.ok) throw new Error(`The exchange rates answered ${answer.status}`);
    return $rates.parse(await answer.json()).result;
  });

export const ratesApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** They are kept in the state, too. */
    usdQuotes: build.query<Record<string, number>, void>({
      // Its age is that of the rates in the state.
      keepUnusedDataFor: Number.POSITIVE_INFINITY,
      queryFn: async (_argument, { dispatch }) => {
        try {
          const rates = await fetchUsdRates();
          const quotes = Object.entries(rates).map(([currency, rate]) => ({ currency, rate }));
          dispatch(setUsdQuotes(quotes));
          return { data: rates };
        } catch (error) {
          Log.error('Fetch exchange rate error: ', error);
          return { error: { status: 'CUSTOM_ERROR', error: "Can't fetch usd quotes" } };
        }
      },
    }),
  }),
});

export const { useUsdQuotesQuery } = ratesApi;

const OLD_AFTER_S = 60 * 60;

/** Asks for the rates again when they are old, or lack the display currency's. It never rejects. */
export const refreshUsdQuotes = () => (dispatch: AppDispatch, getState: () => RootState) =>
  dispatch(
    ratesApi.util.prefetch('usdQuotes', undefined, {
      force: selectExchangeRate(getState()) === undefined,
      ifOlderThan: OLD_AFTER_S,
    }),
  );
