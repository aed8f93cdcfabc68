import { getProvider } from 'app/chains/providers/getProvider';
import { Interface } from 'ethers';
import { type ContractRead, readMany } from 'kits/chains/readMany';
import { toBatches } from './toBatches';

// Holdings that the server doesn't know of are read from the chain, many at a time.

const CALL_LIMIT = 100;

const abi = new Interface([
  'function balanceOf(address) view returns (uint256)',
  'function balanceOf(address, uint256) view returns (uint256)',
  'function name() view returns (string)',
  'function symbol() view returns (string)',
  'function decimals() view returns (uint8)',
  'function allowance(address, address) view returns (uint256)',
]);

interface CollectionOnChain {
  address: string;
  standard: 'erc721' | 'erc1155';
  /** Which of its items counts, in a collection where each has many copies. */
  tokenId: string;
}

interface HeldCollection extends CollectionOnChain {
  chainId: number;
  name?: string;
  balance: bigint;
}

/** One request for every hundred items, all of them at once. */
async function readInBatches<Item>(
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

/**
 * The owner's balance of each token in its smallest unit, by the token's address as it was given: null
 * when it couldn't be read. Nothing when the chain doesn't answer.
 */
export async function multicallBalance(
  chainId: number,
  owner: string,
  addresses: readonly string[],
): Promise<Record<string, string | null> | undefined> {
  try {
    const contracts = addresses.filter(address => address !== NativeTokenAddress);
    const balances = await readInBatches(chainId, contracts, target => [
      { target, abi, method: 'balanceOf(address)', args: [owner] },
    ]);
    return Object.fromEntries(
      contracts.map((address, index) => [address, balances[index]?.toString() ?? null]),
    );
  } catch (error) {
    Log.error('multicallBalance() e: ', error);
    return undefined;
  }
}

interface TokenContract {
  isToken: boolean;
  /** Contracts needn't tell these. */
  name?: string;
  symbol?: string;
  decimals?: number;
}

/** What the contract at an address says of itself. Nothing when the chain doesn't answer. */
export async function readTokenContract(
  chainId: number,
  target: string,
): Promise<TokenContract | undefined> {
  try {
    const [allowance, name, symbol, decimals] = await readInBatches(chainId, [target], () => [
      // Every token has it, and no collection.
      { target, abi, method: 'allowance', args: [target, target] },
      { target, abi, method: 'name' },
      { target, abi, method: 'symbol' },
      { target, abi, method: 'decimals' },
    ]);
    return {
      isToken: allowance !== undefined,
      name: name as string | undefined,
      symbol: symbol as string | undefined,
      decimals: decimals === undefined ? undefined : Number(decimals),
    };
  } catch (error) {
    Log.error('readTokenContract() e: ', error);
    return undefined;
  }
}

/** Those of the collections that the owner holds, or nothing when the chain doesn't answer. */
export async function multicallCollections(
  chainId: number,
  owner: string,
  collections: readonly CollectionOnChain[],
): Promise<HeldCollection[] | undefined> {
  try {
    const answers = await readInBatches(chainId, collections, collection => [
      collection.standard === 'erc721'
        ? { target: collection.address, abi, method: 'balanceOf(address)', args: [owner] }
        : {
            target: collection.address,
            abi,
            method: 'balanceOf(address,uint256)',
            args: [owner, collection.tokenId],
          },
      { target: collection.address, abi, method: 'name' },
    ]);
    return collections.flatMap((collection, index) => {
      const balance = answers[2 * index] as bigint | undefined;
      const name = answers[2 * index + 1] as string | undefined;
      return balance ? { ...collection, chainId, name, balance } : [];
    });
  } catch (error) {
    Log.error('multicallCollections() e: ', error);
    return undefined;
  }
}
