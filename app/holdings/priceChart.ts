/*
 * Turns the server's answer about a price history into a chart with field names in the app's
 * style. `transformPriceChart` unwraps `data` and throws if the body doesn't fit.
 */
import { optional } from 'app/core/api/answers/fields';
import { dateTime } from 'app/core/time/dateTime';
import { z } from 'zod';

/**
 * Shared by prices, market caps and volumes, so one rule holds for all three.
 */
const $points = z.array(z.object({ value: z.number(), timestamp: z.number() }));

/** One bad point fails the whole chart: a curve with a gap would lie. */
export const $priceChart = z
  .object({
    prices: $points,
    market_caps: optional($points),
    total_volumes: optional($points),
    last_updated: optional(z.string()),
  })
  .transform(({ prices, market_caps, total_volumes, last_updated }) => ({
    prices,
    marketCaps: market_caps,
    totalVolumes: total_volumes,
    lastUpdated: last_updated && dateTime(last_updated).format('MMM DD, YYYY [at] HH:mm'),
  }));

export type PriceChart = z.output<typeof $priceChart>;

export const transformPriceChart = (body: unknown): PriceChart =>
  z.object({ data: $priceChart }).parse(body).data;
