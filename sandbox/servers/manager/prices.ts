/** US dollars. */
const PRICES: Readonly<Record<string, number>> = {
  KEL: 1.85,
  ETH: 3_200,
  WETH: 3_200,
  WBTC: 64_000,
  MDW: 0.0125,
  FUSD: 1,
  TUSD: 1,
  HUSD: 1,
};

const POINTS = 48;
const RANGE_HOURS: Readonly<Record<string, number>> = {
  '1h': 1,
  '24h': 24,
  '7d': 24 * 7,
  '30d': 24 * 30,
  '60d': 24 * 60,
};

export const getPrice = (symbol: string): number => PRICES[symbol] ?? 0;

/** A curve that swings by a tenth and ends now, at the price. */
export function drawPriceChart(symbol: string, range: string, now = Date.now()) {
  const hours = RANGE_HOURS[range] ?? 24;
  return Array.from({ length: POINTS }, (_, index) => {
    const left = POINTS - 1 - index;
    return {
      value: getPrice(symbol) * (1 + Math.sin(left / 5) / 10),
      timestamp: now - Math.round((left * hours * 3_600_000) / POINTS),
    };
  });
}
