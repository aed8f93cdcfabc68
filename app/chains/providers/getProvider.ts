import { type ChainProvider, getStandardChainId, isSameChainId } from 'kits/chains';
import type { ChainConfig } from '../ChainConfig';
import { getCurrentChainConfig, isCustomRPCEnabled } from '../state/readChains';
import { providerManager } from './providerManager';

/** The current network when it is one of the user's own and stands for this chain. */
export function getCustomNetwork(chainId: number | string): ChainConfig | undefined {
  const current = isCustomRPCEnabled() ? getCurrentChainConfig() : undefined;
  return current?.isCustom && isSameChainId(current.chainId, chainId) ? current : undefined;
}

/** The way to a chain. While custom networks are on, the current one stands for its chain. */
export function getProvider({ chainId }: { chainId: number | string }): ChainProvider {
  return getProviderOn(getCustomNetwork(chainId), chainId);
}

/** The way to a chain on this network of the user's own, or on the built-in one. */
export function getProviderOn(
  custom: ChainConfig | undefined,
  chainId: number | string,
): ChainProvider {
  if (custom) return providerManager.getProviderOf(custom);
  const provider = providerManager.getProvider(getStandardChainId(chainId));
  if (!provider) throw new Error(`No network has the chain id ${chainId}`);
  return provider;
}
