import type { ChainConfig } from '../ChainConfig';

/** Custom networks, and those that the server gave no place, come last. */
export function getChainConfigOrder({ isCustom, priority }: ChainConfig): number {
  return !isCustom && typeof priority === 'number' ? priority : Number.POSITIVE_INFINITY;
}

function compare(a: ChainConfig, b: ChainConfig): number {
  const [first, second] = [getChainConfigOrder(a), getChainConfigOrder(b)];
  return first === second ? 0 : first - second;
}

/** Sorts the given list itself and returns it. */
export function sortChainConfigs(configs: ChainConfig[]): ChainConfig[] {
  return configs.sort(compare);
}
