import { timeOutAsync } from 'app/design-system/time/waiting';
import type { ChainProvider } from 'kits/chains';
import { getDefaultChainConfig } from '../state/readChains';
import { getCustomNetwork, getProviderOn } from './getProvider';

/**
 * A node that the user added may lie, and the real chain takes what is signed. So where one stands for a known chain,
 * that is asked, too. Its silence is no objection.
 */
export async function askRealChain<Answer>(
  chainId: number,
  question: (provider: ChainProvider) => Promise<Answer>,
): Promise<Answer | undefined> {
  if (!getCustomNetwork(chainId) || !getDefaultChainConfig(chainId)) return undefined;
  try {
    const provider = getProviderOn(undefined, chainId);
    await provider.load();
    return await timeOutAsync([question(provider)], undefined, { timeOut: 5000 });
  } catch {
    return undefined;
  }
}
