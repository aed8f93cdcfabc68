import { withinTime } from 'kits/withinTime';
import type { StoredCollection } from './listCustomCollections';
import type { ServedNft } from './NftItem';
import { toGatewayUrl } from './pictureUrl';

/**
 * What the owner holds of a collection that the server doesn't know, read from its chain, in pages as a
 * server would give them.
 */
export async function readCustomNfts(
  owner: string,
  collection: StoredCollection,
  cursor = '0',
): Promise<{ items: ServedNft[]; cursor?: string }> {
  const { readPieces } = await import('./collectionContracts');
  const { pieces, next } = await readPieces(collection.chainId, owner, collection, Number(cursor));
  const items = await Promise.all(
    pieces.map(async ({ tokenId, amount, uri }) => ({
      chain_id: collection.chainId,
      item_id: tokenId,
      total_items: amount,
      token_uri: uri,
      collection_address: collection.address,
      collection_standard: collection.standard,
      metadata: await readMetadata(uri, tokenId),
    })),
  );
  return { items, cursor: next?.toString() };
}

/** A piece without metadata is shown all the same. */
async function readMetadata(uri: string, tokenId: string): Promise<unknown> {
  try {
    // One text may stand for all pieces, with this mark in the place of each one's id.
    const id = BigInt(tokenId).toString(16).padStart(64, '0');
    const url = toGatewayUrl(uri.replaceAll('{id}', id));
    const [, coding, content] = /^data:application\/json([^,]*),(.*)$/is.exec(url) ?? [];
    if (content !== undefined) return readWritten(content, coding);
    if (!/^https?:/i.test(url)) throw new Error('No address of metadata');
    return await fetchMetadata(url);
  } catch (error) {
    Log.error('Error fetching nft metadata: ', error);
    return {};
  }
}

const LIMIT_MS = 15_000;
/** A picture may lie in the metadata. */
const MOST_BYTES = 5_000_000;

/** Whoever makes a collection names the server: its answer may be slow, huge or without an end. */
const fetchMetadata = (url: string): Promise<unknown> =>
  withinTime(LIMIT_MS, async signal => {
    const answer = await fetch(url, { signal });
    if (!answer.ok || !answer.body) throw new Error(`Status ${answer.status}`);
    const reader = answer.body.getReader();
    const decoder = new TextDecoder();
    let text = '';
    for (let size = 0; size <= MOST_BYTES; ) {
      const { done, value } = await reader.read();
      if (done) return JSON.parse(text + decoder.decode());
      size += value.length;
      text += decoder.decode(value, { stream: true });
    }
    await reader.cancel();
    throw new Error('The answer is too large');
  });

/** Metadata may lie in its address. Android can't ask such an address, and "#" would end it. */
function readWritten(content: string, coding = ''): unknown {
  if (/;base64$/i.test(coding)) {
    const bytes = Uint8Array.from(atob(content), character => character.charCodeAt(0));
    return JSON.parse(new TextDecoder().decode(bytes));
  }
  try {
    return JSON.parse(decodeURIComponent(content));
  } catch {
    // Written as it is, with a "%" of its own or with a drawing that was escaped before.
    return JSON.parse(content);
  }
}
