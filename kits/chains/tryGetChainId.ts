import { timeSince } from '../timeSince';
import { fetchFromNode } from './fetchFromNode';

const LIMIT_MS = 10_000;
const QUESTION = { jsonrpc: '2.0', id: 1, method: 'eth_chainId', params: [] };

/**
 * The chain id of the node at a URL. `undefined` if there is no node. "silent" if the node is too busy or fails only
 * after seconds: a retry may help.
 */
export async function tryGetChainId(rpcUrl: string): Promise<number | 'silent' | undefined> {
  const start = Date.now();
  const node = { chainId: 0, rpcUrl, headers: {}, limitMs: LIMIT_MS };
  const [answer] = await fetchFromNode(node, [QUESTION]);
  if (answer && 'error' in answer) {
    return answer.isWorthAnotherTry || timeSince(start) > LIMIT_MS / 2 ? 'silent' : undefined;
  }
  const result = String(answer?.result);
  const chainId = /^0x[0-9a-f]+$/i.test(result) ? Number(result) : 0;
  return chainId > 0 && Number.isSafeInteger(chainId) ? chainId : undefined;
}
