import { timeOutAsync } from 'app/design-system/time/waiting';
import { type ChainProvider, ChainUnavailableError } from 'kits/chains';
import { CHAIN_CONFIGS } from '../defaultChainConfigs';
import { getDefaultChainConfig } from '../state/readChains';
import { providerManager } from './providerManager';

const ANSWER_LIMIT_MS = 5000;

/** Chains whose second node gave no answer. It isn't waited for again in this run. */
const silent = new Set<number>();

/** The node that the app itself knows, where the server has named another one. */
function getBuiltInProvider(chainId: number): ChainProvider | undefined {
  const builtIn = CHAIN_CONFIGS.get(chainId);
  if (!builtIn || builtIn.rpcUrl === getDefaultChainConfig(chainId)?.rpcUrl) return undefined;
  return providerManager.getProviderOf(builtIn);
}

/**
 * The server says which node is asked, and that one may lie in its favour. So whatever decides about money is asked
 * of a second one, too. Gives nothing where there is none, or while it is silent: that is no objection. Rejects with
 * whatever else the question rejects with.
 */
export async function askWitness<Answer>(
  chainId: number,
  question: (witness: ChainProvider) => Promise<Answer>,
): Promise<Answer | undefined> {
  const witness = silent.has(chainId) ? undefined : getBuiltInProvider(chainId);
  if (!witness) return undefined;
  const limit = { timeOut: ANSWER_LIMIT_MS };
  try {
    return await timeOutAsync([question(witness)], () => silent.add(chainId), limit);
  } catch (error) {
    if (!(error instanceof ChainUnavailableError)) throw error;
    silent.add(chainId);
    return undefined;
  }
}
