import type { Listing } from '../../chains/worldMap.ts';

const POINTS = 48;
const RANGE_HOURS: Readonly<Record<string, number>> = {
  '1h': 1,
  '24h': 24,
  '7d': 24 * 7,
  '30d': 24 * 30,
  '60d': 24 * 60,
};

/** In percent, from -9 to 9. A token's change is always the same. */
export const getDailyChange = (address: string): number =>
  (Number((BigInt(address) * 37n + 102n) % 181n) - 90) / 10;

type History = NonNullable<Listing['history']>;

/** How far a point lies from the present price, as a fraction of it. `left` is the number of points that follow. */
const DEVIATIONS: Readonly<Record<History, (left: number) => number>> = {
  calm: left => Math.sin(left * 2.4) / 500,
  swinging: left => Math.sin(left / 5) / 10,
  // Overlapping swings: the price loses almost everything and recovers.
  wild: left => (Math.sin(left / 3) + Math.sin(left * 1.7) / 2 + Math.sin(left * 4.1) / 3) / 2,
  flat: () => 0,
  new: () => 0,
};

/** A price history that ends now, at the present price. Empty for a token that isn't traded. */
export function drawPriceChart(
  { usdPrice, history = 'swinging' }: Listing,
  range: string,
  now = Date.now(),
) {
  if (usdPrice === undefined) return [];
  const hours = RANGE_HOURS[range] ?? 24;
  const points = history === 'new' ? 1 : POINTS;
  return Array.from({ length: points }, (_, index) => {
    const left = points - 1 - index;
    return {
      value: usdPrice * (1 + DEVIATIONS[history](left)),
      timestamp: now - Math.round((left * hours * 3_600_000) / POINTS),
    };
  });
}
