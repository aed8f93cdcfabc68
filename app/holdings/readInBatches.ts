import { getProvider } from 'app/chains/providers/getProvider';
import { type ContractRead, multicall } from 'kits/chains/multicall';
import { toBatches } from './toBatches';

const CALL_LIMIT = 100;

/**
 * Reads contracts with one multicall per hundred items, all in parallel. Returns a flat list: the results of the first
 * item's reads, then those of the second, and so on.
 */
export async function readInBatches<Item>(
  chainId: number,
  items: readonly Item[],
  toReads: (item: Item) => ContractRead[],
): Promise<unknown[]> {
  const provider = getProvider({ chainId });
  const answers = await Promise.all(
    toBatches(items, CALL_LIMIT).map(batch => multicall(provider, chainId, batch.flatMap(toReads))),
  );
  return answers.flat();
}
