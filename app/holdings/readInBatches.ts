import { getProvider } from 'app/chains/providers/getProvider';
import { type ContractRead, readMany } from 'kits/chains/readMany';
import { toBatches } from './toBatches';

const CALL_LIMIT = 100;

/** Reads from contracts what the server doesn't know: one request for every hundred items, all at once. */
export async function readInBatches<Item>(
  chainId: number,
  items: readonly Item[],
  toReads: (item: Item) => ContractRead[],
): Promise<unknown[]> {
  const provider = getProvider({ chainId });
  const answers = await Promise.all(
    toBatches(items, CALL_LIMIT).map(batch => readMany(provider, chainId, batch.flatMap(toReads))),
  );
  return answers.flat();
}
