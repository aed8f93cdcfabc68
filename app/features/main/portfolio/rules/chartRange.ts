/** In which the price of a coin that is held at one dollar looks as calm as it is. */
const PEGGED: [number, number] = [0.8, 1.02];

/** The values at the bottom and at the top of a chart. Every point has its place between them. */
export function getChartRange(values: number[]): [lowest: number, highest: number] {
  const lowest = Math.min(...values);
  const highest = Math.max(...values);
  const isPegged = lowest >= PEGGED[0] && highest >= 1 && highest <= PEGGED[1];
  return isPegged ? PEGGED : [lowest, highest];
}
