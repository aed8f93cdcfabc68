import { timeOutAsync } from 'app/design-system/time/waiting';
import { type ChainProvider, ChainUnavailableError } from 'kits/chains';
import { CHAIN_CONFIGS } from '../defaultChainConfigs';
import { getDefaultChainConfig } from '../state/readChains';
import { getCustomNetwork } from './getProvider';
import { providerManager } from './providerManager';

const ANSWER_LIMIT_MS = 5000;
const PATIENCE_MS = 10_000;

/** Chains whose second node let somebody wait. Until it answers again it is asked, but not waited for. */
const silent = new Set<number>();

/**
 * The node that the app itself knows, or else the server's, where another one may be asked. On a network of the user's
 * own that is either: names are asked for on the server's all the same.
 */
function getWitness(chainId: number): ChainProvider | undefined {
  const named = getDefaultChainConfig(chainId);
  const known = CHAIN_CONFIGS.get(chainId) ?? named;
  const isOther = [named, getCustomNetwork(chainId)].some(
    asked => asked && asked.rpcUrl !== known?.rpcUrl,
  );
  return known && isOther ? providerManager.getProviderOf(known) : undefined;
}

/**
 * The server or the user has named the node that is asked, and it may lie. So whatever decides about money is asked of
 * a second one, too. Gives nothing where there is none, or while it gives no usable answer: that is no objection.
 * Rejects with what the chain refuses, and with errors of the question's own. Where no user waits, it can be patient: a
 * phone that wakes up is slow for a moment.
 */
export async function askWitness<Answer>(
  chainId: number,
  question: (witness: ChainProvider) => Promise<Answer>,
  { isPatient = false } = {},
): Promise<Answer | undefined> {
  const witness = getWitness(chainId);
  if (!witness) return undefined;
  // Else the witness would count as silent wherever the EVM library is slow to load.
  await witness.load();
  const answer = question(witness);
  void answer.then(
    () => silent.delete(chainId),
    error => isObjection(error) && silent.delete(chainId),
  );
  if (silent.has(chainId) && !isPatient) return undefined;
  const limit = { timeOut: isPatient ? PATIENCE_MS : ANSWER_LIMIT_MS };
  try {
    return await timeOutAsync([answer], () => silent.add(chainId), limit);
  } catch (error) {
    if (isObjection(error)) throw error;
    return undefined;
  }
}

/** All other errors of the EVM library say that the node answers nonsense. */
function isObjection(error: unknown): boolean {
  if (error instanceof ChainUnavailableError) return false;
  const { shortMessage, code } = error as { shortMessage?: unknown; code?: unknown };
  return !shortMessage || code === 'CALL_EXCEPTION';
}
