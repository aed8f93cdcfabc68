import { timeOutAsync } from 'app/design-system/time/waiting';
import type { ServedNft } from './NftItem';
import type { OwnCollection } from './ownCollections';
import { toGatewayUrl } from './pictureUrl';

/** What the owner holds of a collection that the server doesn't know, read from its chain. */
export async function readOwnNfts(owner: string, own: OwnCollection): Promise<ServedNft[]> {
  const { readPieces } = await import('../multicall');
  const pieces = await readPieces(own.chainId, owner, own);
  return Promise.all(
    pieces.map(async ({ tokenId, amount, uri }) => ({
      chain_id: own.chainId,
      item_id: tokenId,
      total_items: amount,
      token_uri: uri,
      collection_address: own.address,
      collection_standard: own.standard,
      metadata: await readMetadata(uri, tokenId),
    })),
  );
}

const PATIENCE = { timeOut: 15_000 };

/** A piece without metadata is shown all the same. */
async function readMetadata(uri: string, tokenId: string): Promise<unknown> {
  try {
    // One text may stand for all pieces, with this mark in the place of each one's id.
    const id = BigInt(tokenId).toString(16).padStart(64, '0');
    const url = toGatewayUrl(uri.replaceAll('{id}', id));
    if (!/^(https?:|data:application\/json)/i.test(url)) throw new Error('No address of metadata');
    const read = async (): Promise<unknown> => {
      const answer = await fetch(url);
      if (!answer.ok) throw new Error(`Status ${answer.status}`);
      return answer.json();
    };
    return (await timeOutAsync([read()], undefined, PATIENCE)) ?? {};
  } catch (error) {
    Log.error('Error fetching nft metadata: ', error);
    return {};
  }
}
