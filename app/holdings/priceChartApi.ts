/*
 * Adds a query for a token's price chart to the wallet manager API. Chain, address and time range
 * go into the path, the schema checks the body, and the caller gets the converted points with a
 * readable time.
 */
import { dispensable, optional } from 'app/core/api/fields';
import { path } from 'app/core/api/path';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { dateTime } from 'app/design-system/time/dateTime';
import { z } from 'zod';

const $points = z.array(z.object({ value: z.number(), timestamp: z.number() }));

/** One bad point fails the whole chart: a curve with a gap would be misleading. */
export const $priceChart = z
  .object({
    prices: $points,
    market_caps: optional($points),
    total_volumes: optional($points),
    last_updated: dispensable(z.string()),
  })
  .transform(({ prices, market_caps, total_volumes, last_updated }) => ({
    prices,
    marketCaps: market_caps,
    totalVolumes: total_volumes,
    lastUpdated: last_updated && formatTime(last_updated),
  }));

function formatTime(text: string): string | undefined {
  const time = dateTime(text);
  // An unreadable time is left out instead of failing a chart whose points are fine.
  return time.isValid() ? time.format('MMM DD, YYYY [at] HH:mm') : undefined;
}

export type PriceChart = z.output<typeof $priceChart>;

interface PriceChartQuery {
  chainId: number;
  address: string;
  timeRange: string;
}

export const priceChartApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    priceChart: build.query<PriceChart, PriceChartQuery>({
      query: ({ chainId, address, timeRange }) =>
        path`/proxy/v3/public/tokens/price/chart?chain_id=${chainId}&address=${address}&time_range=${timeRange}`,
      // `parse` throws on a body that doesn't fit, so the query ends with an error and no partial
      // chart is returned.
      transformResponse: body => z.object({ data: $priceChart }).parse(body).data,
    }),
  }),
});

export const { usePriceChartQuery } = priceChartApi;
