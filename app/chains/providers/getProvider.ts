import { store } from 'app/core/store/access';
import { type ChainProvider, getStandardChainId } from 'kits/chains';
import type { ChainConfig } from '../ChainConfig';
import { selectCustomNetwork } from '../state/selectChains';
import { providerManager } from './providerManager';

export const getCustomNetwork = (chainId: number | string): ChainConfig | undefined =>
  selectCustomNetwork(store.getState(), chainId);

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
