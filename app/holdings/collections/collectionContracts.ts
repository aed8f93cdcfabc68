import { Interface } from 'ethers';
import { readInBatches } from '../readInBatches';
import { isTokenId } from './listCustomCollections';

const abi = new Interface([
  'function balanceOf(address) view returns (uint256)',
  'function balanceOf(address, uint256) view returns (uint256)',
  'function name() view returns (string)',
  'function supportsInterface(bytes4) view returns (bool)',
  'function ownerOf(uint256) view returns (address)',
  'function tokenOfOwnerByIndex(address, uint256) view returns (uint256)',
  'function tokenURI(uint256) view returns (string)',
  'function uri(uint256) view returns (string)',
]);

interface CollectionOnChain {
  address: string;
  standard: 'erc721' | 'erc1155';
  /** The NFT by which the user added the collection. In an ERC-1155 collection, only copies of this NFT are counted. */
  tokenId: string;
}

interface CollectionReading {
  name?: string;
  /** The number of NFTs that the owner holds. `undefined` if the contract doesn't return it. */
  balance?: bigint;
}

/**
 * Reads the names and balances of collections, in the order given. `undefined` if the chain doesn't respond or has no
 * Multicall3 contract.
 */
export async function multicallCollections(
  chainId: number,
  owner: string,
  collections: readonly CollectionOnChain[],
): Promise<CollectionReading[] | undefined> {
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
    return collections.map((_, index) => ({
      balance: answers[2 * index] as bigint | undefined,
      name: answers[2 * index + 1] as string | undefined,
    }));
  } catch (error) {
    Log.error('multicallCollections() e: ', error);
    return undefined;
  }
}

/** ERC-165 interface IDs. */
const INTERFACES = { erc721: '0x80ac58cd', erc1155: '0xd9b67a26' } as const;

/**
 * Reads a collection's standard, and whether the account holds the NFT. `undefined` if the contract isn't an NFT
 * collection. Rejects if the chain doesn't respond or has no Multicall3 contract.
 */
export async function readNft(chainId: number, owner: string, target: string, tokenId: string) {
  const [isErc721, isErc1155, holder, balance] = await readInBatches(chainId, [target], () => [
    { target, abi, method: 'supportsInterface', args: [INTERFACES.erc721] },
    { target, abi, method: 'supportsInterface', args: [INTERFACES.erc1155] },
    { target, abi, method: 'ownerOf', args: [tokenId] },
    { target, abi, method: 'balanceOf(address,uint256)', args: [owner, tokenId] },
  ]);
  const isHeld = String(holder).toLowerCase() === owner.toLowerCase();
  const areHeld = typeof balance === 'bigint' && balance > 0n;
  // Some contracts support both standards. They count as ERC-721 only if `ownerOf` returns the account.
  if (isErc721 && (isHeld || !isErc1155)) return { standard: 'erc721', isHeld } as const;
  return isErc1155 ? ({ standard: 'erc1155', isHeld: areHeld } as const) : undefined;
}

/** Few enough for one request, even if the contract renders its images on chain, which takes a lot of gas. */
const PIECES_AT_ONCE = 30;

interface OwnedNft {
  tokenId: string;
  amount: number;
  uri: string;
}

/**
 * Reads one page of the owner's NFTs in a collection. `next` is the start of the next page, if there may be one.
 * Rejects if the chain or the contract doesn't respond.
 */
export async function readNftPage(
  chainId: number,
  owner: string,
  { address: target, standard, tokenId }: CollectionOnChain,
  start = 0,
): Promise<{ nfts: OwnedNft[]; next?: number }> {
  const isErc721 = standard === 'erc721';
  const { ids, next } = isErc721
    ? await listTokenIds(chainId, owner, target, tokenId, start)
    : { ids: [tokenId] };
  const answers = await readInBatches(chainId, ids, id =>
    isErc721
      ? [
          { target, abi, method: 'ownerOf', args: [id] },
          { target, abi, method: 'tokenURI', args: [id] },
        ]
      : [
          { target, abi, method: 'balanceOf(address,uint256)', args: [owner, id] },
          { target, abi, method: 'uri', args: [id] },
        ],
  );
  const nfts = ids.flatMap((id, index) => {
    const [held, uri] = answers.slice(2 * index, 2 * index + 2);
    const amount = isErc721
      ? Number(String(held).toLowerCase() === owner.toLowerCase())
      : Number(requireAnswer(held));
    return amount > 0 ? { tokenId: id, amount, uri: typeof uri === 'string' ? uri : '' } : [];
  });
  // An empty page ends the list, because a malicious contract may claim any balance.
  return { nfts, next: nfts.length > 0 ? next : undefined };
}

/**
 * Lists the token IDs of the owner's NFTs. Most collections have no function for this. Then only the NFT is known that
 * the user typed in when adding the collection.
 */
async function listTokenIds(
  chainId: number,
  owner: string,
  target: string,
  known: string,
  start: number,
): Promise<{ ids: string[]; next?: number }> {
  const [balance] = await readInBatches(chainId, [target], () => [
    { target, abi, method: 'balanceOf(address)', args: [owner] },
  ]);
  const end = Math.min(Number(requireAnswer(balance)), start + PIECES_AT_ONCE);
  const places = Array.from({ length: Math.max(end - start, 0) }, (_, at) => start + at);
  const listed = await readInBatches(chainId, places, place => [
    { target, abi, method: 'tokenOfOwnerByIndex', args: [owner, place] },
  ]);
  const ids = [...new Set(listed.flatMap(id => (typeof id === 'bigint' ? `${id}` : [])))];
  if (ids.length > 0) return { ids, next: end < Number(balance) ? end : undefined };
  return { ids: start === 0 && isTokenId(known) ? [known] : [] };
}

function requireAnswer(answer: unknown): bigint {
  if (typeof answer !== 'bigint') throw new Error('The contract returned no balance');
  return answer;
}
