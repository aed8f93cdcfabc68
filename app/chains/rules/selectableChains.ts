import { ENV } from 'app/core/config/buildConfig';
import { ChainId } from 'kits/chains';
import type { ChainConfig } from '../ChainConfig';

const isKestrel = (config: ChainConfig): boolean => config.chainId === ChainId.KESTREL;

/** Staging builds offer every network, others only those that the server enables. */
function isOffered(config: ChainConfig, environment = ENV): boolean {
  return environment === 'staging' || config.defaultEnabled === true;
}

/** The networks of the server's list. Even Kestrel is missing until the server has enabled it. */
export function listOfferedChains(configs: ChainConfig[], environment = ENV): ChainConfig[] {
  return configs.filter(config => !config.isCustom && isOffered(config, environment));
}

/**
 * The networks that the user can choose from. Kestrel is always included, custom networks only while they are switched
 * on.
 */
export function listSelectableChains(
  configs: ChainConfig[],
  isCustomRpcEnabled: boolean,
  environment = ENV,
): ChainConfig[] {
  return configs.filter(config =>
    config.isCustom ? isCustomRpcEnabled : isKestrel(config) || isOffered(config, environment),
  );
}

/** Custom networks, and those without a `priority`, come last. */
export function getChainConfigOrder({ isCustom, priority }: ChainConfig): number {
  return !isCustom && typeof priority === 'number' ? priority : Number.POSITIVE_INFINITY;
}

function compare(a: ChainConfig, b: ChainConfig): number {
  const [first, second] = [getChainConfigOrder(a), getChainConfigOrder(b)];
  return first === second ? 0 : first - second;
}

/** Sorts the list in place. */
export function sortChainConfigs(configs: ChainConfig[]): ChainConfig[] {
  return configs.sort(compare);
}
