import { getProvider } from 'app/chains/providers/getProvider';
import { AbiCoder, Interface } from 'ethers';
import { type ContractRead, readMany } from 'kits/chains/multicall';

// Holdings that the server doesn't know of are read from the chain, many at a time.

const CALL_LIMIT = 100;

const tokens = new Interface(['function balanceOf(address) view returns (uint256)']);
const multiTokens = new Interface(['function balanceOf(address, uint256) view returns (uint256)']);
const named = new Interface(['function name() view returns (string)']);

export interface CollectionOnChain {
  address: string;
  standard: 'erc721' | 'erc1155';
  tokenId: string;
}

export interface HeldCollection extends CollectionOnChain {
  chainId: number;
  name: string;
  balance: bigint;
}

/** One request for every hundred items, all of them at once. */
async function readInBatches<Item>(
  chainId: number,
  items: Item[],
  toReads: (item: Item) => ContractRead[],
): Promise<(string | undefined)[]> {
  const provider = getProvider({ chainId });
  const batches = Array.from({ length: Math.ceil(items.length / CALL_LIMIT) }, (_, index) =>
    items.slice(index * CALL_LIMIT, (index + 1) * CALL_LIMIT),
  );
  const answers = await Promise.all(
    batches.map(batch => readMany(provider, chainId, batch.flatMap(toReads))),
  );
  return answers.flat();
}

const decode = <Value>(type: string, data: string | undefined): Value | undefined => {
  try {
    return data === undefined ? undefined : AbiCoder.defaultAbiCoder().decode([type], data)[0];
  } catch {
    return undefined;
  }
};

/**
 * The owner's balance of each token in its smallest unit, by the token's address as it was given: null
 * when it couldn't be read. Nothing when the chain doesn't answer.
 */
export async function multicallBalance(
  chainId: number,
  owner: string,
  addresses: string[],
): Promise<Record<string, string | null> | undefined> {
  try {
    const contracts = addresses.filter(address => address !== NativeTokenAddress);
    const callData = tokens.encodeFunctionData('balanceOf', [owner]);
    const answers = await readInBatches(chainId, contracts, target => [{ target, callData }]);
    return Object.fromEntries(
      contracts.map((address, index) => [
        address,
        decode<bigint>('uint256', answers[index])?.toString() ?? null,
      ]),
    );
  } catch (error) {
    Log.error('multicallBalance() e: ', error);
    return undefined;
  }
}

/** Those of the collections that the owner holds, or nothing when the chain doesn't answer. */
export async function multicallCollections(
  chainId: number,
  owner: string,
  collections: CollectionOnChain[],
): Promise<HeldCollection[] | undefined> {
  try {
    const nameData = named.encodeFunctionData('name');
    const answers = await readInBatches(chainId, collections, ({ address, standard, tokenId }) => [
      {
        target: address,
        callData:
          standard === 'erc721'
            ? tokens.encodeFunctionData('balanceOf', [owner])
            : multiTokens.encodeFunctionData('balanceOf', [owner, tokenId]),
      },
      { target: address, callData: nameData },
    ]);
    return collections.flatMap((collection, index) => {
      const balance = decode<bigint>('uint256', answers[2 * index]);
      if (!balance) return [];
      const name = decode<string>('string', answers[2 * index + 1]) ?? 'Unknown Collection';
      return { ...collection, chainId, name, balance };
    });
  } catch (error) {
    Log.error('multicallCollections() e: ', error);
    return undefined;
  }
}
