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
  /** Which of its items counts, in a collection where each has many copies. */
  tokenId: string;
}

interface CollectionReading {
  name?: string;
  /** How many pieces the owner holds, unless the contract doesn't tell. */
  balance?: bigint;
}

/** What each of the collections says, in their order, or nothing when the chain doesn't answer. */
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

/** By which contracts say what they are. */
const INTERFACES = { erc721: '0x80ac58cd', erc1155: '0xd9b67a26' } as const;

/**
 * What kind of collection a contract is, and whether the account holds the piece. It fails when the chain
 * doesn't answer.
 */
export async function readPiece(chainId: number, owner: string, target: string, tokenId: string) {
  const [isErc721, isErc1155, holder, balance] = await readInBatches(chainId, [target], () => [
    { target, abi, method: 'supportsInterface', args: [INTERFACES.erc721] },
    { target, abi, method: 'supportsInterface', args: [INTERFACES.erc1155] },
    { target, abi, method: 'ownerOf', args: [tokenId] },
    { target, abi, method: 'balanceOf(address,uint256)', args: [owner, tokenId] },
  ]);
  const isHeld = String(holder).toLowerCase() === owner.toLowerCase();
  const areHeld = typeof balance === 'bigint' && balance > 0n;
  // Some contracts are both, with single pieces and such as there are many of.
  if (isErc721 && (isHeld || !isErc1155)) return { standard: 'erc721', isHeld } as const;
  return isErc1155 ? ({ standard: 'erc1155', isHeld: areHeld } as const) : undefined;
}

/** One question of each kind, also where a contract draws its pictures itself, which is a lot of work. */
const PIECES_AT_ONCE = 30;

interface Piece {
  tokenId: string;
  amount: number;
  uri: string;
}

/**
 * The owner's pieces of a collection, in its order: some from a place on, and where the next ones start, if
 * there may be any. It fails when the chain or the contract doesn't answer.
 */
export async function readPieces(
  chainId: number,
  owner: string,
  { address: target, standard, tokenId }: CollectionOnChain,
  start = 0,
): Promise<{ pieces: Piece[]; next?: number }> {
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
  const pieces = ids.flatMap((id, index) => {
    const [held, uri] = answers.slice(2 * index, 2 * index + 2);
    const amount = isErc721
      ? Number(String(held).toLowerCase() === owner.toLowerCase())
      : Number(requireAnswer(held));
    return amount > 0 ? { tokenId: id, amount, uri: typeof uri === 'string' ? uri : '' } : [];
  });
  // A contract that lies may claim any number of them.
  return { pieces, next: pieces.length > 0 ? next : undefined };
}

/** Most collections can't list what an owner holds: of those only the piece is known that was typed in. */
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
  if (typeof answer !== 'bigint') throw new Error("The contract doesn't tell the balance");
  return answer;
}
