import { store } from 'app/core/store/access';
import { type ChainProvider, getStandardChainId } from 'kits/chains';
import type { ChainConfig } from '../ChainConfig';
import { selectCustomNetwork } from '../state/selectChains';
import { providerManager } from './providerManager';

export const getCustomNetwork = (chainId: number | string): ChainConfig | undefined =>
  selectCustomNetwork(store.getState(), chainId);

/** The provider for a chain ID. If the current network is a custom one with this chain ID, its own node is used. */
export function getProvider({ chainId }: { chainId: number | string }): ChainProvider {
  return getProviderOn(getCustomNetwork(chainId), chainId);
}

/**
 * The provider of this custom network. Without one, the provider of the built-in network with this chain ID, or else of
 * any custom network with it.
 */
export function getProviderOn(
  custom: ChainConfig | undefined,
  chainId: number | string,
): ChainProvider {
  if (custom) return providerManager.getProviderOf(custom);
  const provider = providerManager.getProvider(getStandardChainId(chainId));
  if (!provider) throw new Error(`No network has the chain id ${chainId}`);
  return provider;
}
