import { EXCHANGE_RATE_URL } from 'app/core/config/buildConfig';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { timeSince } from 'kits/timeSince';
import { withinTime } from 'kits/withinTime';
import { z } from 'zod';
import { $address, $validEntries } from '../api/fields';
import { walletManagerApi } from '../api/walletManagerApi';
import { selectExchangeRate } from './selectExchangeRate';
import { setUsdQuotes } from './usdQuotesSlice';

const LIMIT_MS = 10_000;

const $rates = z.object({ result: $validEntries(z.number().positive()) });

/**
 * How many units of each currency equal one unit of the given asset. If several currency codes are given, only the
 * first one counts.
 */
export async function fetchExchangeRates(
  assets: string | string[],
): Promise<Record<string, number> | undefined> {
  try {
    const url = toUrl([assets].flat().filter(Boolean));
    return await withinTime(LIMIT_MS, async signal => {
      const answer = await fetch(url, { signal });
      if (!answer.ok)
        throw new Error(`The exchange rate service responded with status ${answer.status}`);
      return $rates.parse(await answer.json()).result;
    });
  } catch (error) {
    Log.error('Fetch exchange rate error: ', error);
    return undefined;
  }
}

function toUrl(assets: string[]): string {
  const [first] = assets;
  if (!first) throw new Error('Invalid arguments');
  const base = `${EXCHANGE_RATE_URL}/v2/prices`;
  const areTokens = assets.every(asset => $address.safeParse(asset).success);
  return areTokens
    ? `${base}?addresses=${encodeURIComponent(assets.join(','))}`
    : `${base}/${encodeURIComponent(first)}`;
}

export const ratesApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** Units of each currency for one US dollar, also kept in the state. */
    usdQuotes: build.query<Record<string, number>, void>({
      // Never dropped: `refreshUsdQuotes` reads the age of the stored rates from this entry.
      keepUnusedDataFor: Number.POSITIVE_INFINITY,
      queryFn: async (_argument, { dispatch }) => {
        const rates = await fetchExchangeRates('usd');
        if (!rates) {
          return { error: { status: 'CUSTOM_ERROR', error: "Can't fetch usd quotes" } };
        }
        dispatch(
          setUsdQuotes(Object.entries(rates).map(([currency, rate]) => ({ currency, rate }))),
        );
        return { data: rates };
      },
    }),
  }),
});

export const { useUsdQuotesQuery } = ratesApi;

const OLD_AFTER_MS = 60 * 60_000;

/** Fetches the rates again if they are older than an hour, or lack the display currency. It never rejects. */
export const refreshUsdQuotes = () => (dispatch: AppDispatch, getState: () => RootState) => {
  const { fulfilledTimeStamp = 0 } = ratesApi.endpoints.usdQuotes.select()(getState());
  const force =
    timeSince(fulfilledTimeStamp) > OLD_AFTER_MS || selectExchangeRate(getState()) === undefined;
  return dispatch(ratesApi.util.prefetch('usdQuotes', undefined, { force }));
};
