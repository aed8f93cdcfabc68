import { walletManagerApi } from '../api/walletManagerApi';
import { fetchExchangeRates } from './fetchExchangeRates';
import { setUsdQuotes } from './usdQuotesSlice';

export const ratesApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** Units of each currency for one US dollar, also kept in the state. */
    usdQuotes: build.query<Record<string, number>, void>({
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
