const POINTS = 48;
const RANGE_HOURS: Readonly<Record<string, number>> = {
  '1h': 1,
  '24h': 24,
  '7d': 24 * 7,
  '30d': 24 * 30,
  '60d': 24 * 60,
};

/** In per cent, from -9 to 9: each token has its own, which stays. */
export const getDailyChange = (address: string): number =>
  (Number((BigInt(address) * 37n + 102n) % 181n) - 90) / 10;

/** A curve that swings by a tenth and ends now, at the price. */
export function drawPriceChart(price: number, range: string, now = Date.now()) {
  const hours = RANGE_HOURS[range] ?? 24;
  return Array.from({ length: POINTS }, (_, index) => {
    const left = POINTS - 1 - index;
    return {
      value: price * (1 + Math.sin(left / 5) / 10),
      timestamp: now - Math.round((left * hours * 3_600_000) / POINTS),
    };
  });
}
