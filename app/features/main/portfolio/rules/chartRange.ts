/** The range for a stablecoin at one dollar. A narrower one would exaggerate tiny changes. */
const PEGGED: [number, number] = [0.8, 1.02];

/** The values at the lower and the upper edge of a chart. */
export function getChartRange(values: number[]): [lowest: number, highest: number] {
  // Not `Math.min(...values)`: the server may send more prices than a function takes arguments.
  const lowest = values.reduce((least, value) => Math.min(least, value), Number.POSITIVE_INFINITY);
  const highest = values.reduce((most, value) => Math.max(most, value), Number.NEGATIVE_INFINITY);
  const isPegged = lowest >= PEGGED[0] && highest >= 1 && highest <= PEGGED[1];
  return isPegged ? PEGGED : [lowest, highest];
}
