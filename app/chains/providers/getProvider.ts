import { type ChainProvider, getStandardChainId, isSameChainId } from 'kits/chains';
import { getCurrentChainConfig, isCustomRPCEnabled } from '../state/readChains';
import { providerManager } from './providerManager';

/** The way to a chain. While custom networks are on, the current one stands for its chain. */
export function getProvider({ chainId }: { chainId: number | string }): ChainProvider {
  const current = isCustomRPCEnabled() ? getCurrentChainConfig() : undefined;
  if (current?.isCustom && isSameChainId(current.chainId, chainId)) {
    return providerManager.getProviderOf(current);
  }
  const provider = providerManager.getProvider(getStandardChainId(chainId));
  if (!provider) throw new Error(`No network has the chain id ${chainId}`);
  return provider;
}
