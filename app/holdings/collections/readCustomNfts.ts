import { withinTime } from 'kits/withinTime';
import type { StoredCollection } from './listCustomCollections';
import type { ServedNft } from './NftItem';
import { toGatewayUrl } from './pictureUrl';

/** Reads one page of the owner's NFTs in a custom collection from its chain. The result has the server's format. */
export async function readCustomNfts(
  owner: string,
  collection: StoredCollection,
  cursor = '0',
): Promise<{ items: ServedNft[]; cursor?: string }> {
  const { readNftPage } = await import('./collectionContracts');
  const { nfts, next } = await readNftPage(collection.chainId, owner, collection, Number(cursor));
  const items = await Promise.all(
    nfts.map(async ({ tokenId, amount, uri }) => ({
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

/** Never rejects: an NFT is shown even without its metadata. */
async function readMetadata(uri: string, tokenId: string): Promise<unknown> {
  try {
    // In ERC-1155, one URI may serve all NFTs, with "{id}" in place of the ID in 64 hex digits.
    const id = BigInt(tokenId).toString(16).padStart(64, '0');
    const url = toGatewayUrl(uri.replaceAll('{id}', id));
    const [, coding, content] = /^data:application\/json([^,]*),(.*)$/is.exec(url) ?? [];
    if (content !== undefined) return readWritten(content, coding);
    if (!/^https?:/i.test(url)) throw new Error('The metadata has no HTTP URL');
    return await fetchMetadata(url);
  } catch (error) {
    Log.error('Error fetching nft metadata: ', error);
    return {};
  }
}

const LIMIT_MS = 15_000;
/** That much because the metadata may contain the image itself. */
const MOST_BYTES = 5_000_000;

/**
 * Fails after 15 seconds or 5 MB: the collection's creator chooses the server, whose response may be slow, huge or
 * endless.
 */
const fetchMetadata = (url: string): Promise<unknown> =>
  withinTime(LIMIT_MS, async signal => {
    const answer = await fetch(url, { signal });
    if (!answer.ok || !answer.body)
      throw new Error(`The metadata request failed with status ${answer.status}`);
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
    throw new Error('The metadata is too large');
  });

/** Parses metadata from a data URL. `fetch` can't: it fails on Android, and a "#" would end the URL. */
function readWritten(content: string, coding = ''): unknown {
  if (/;base64$/i.test(coding)) {
    const bytes = Uint8Array.from(atob(content), character => character.charCodeAt(0));
    return JSON.parse(new TextDecoder().decode(bytes));
  }
  try {
    return JSON.parse(decodeURIComponent(content));
  } catch {
    // The JSON isn't percent-encoded as a whole: it contains a plain "%", or an image that was encoded by itself.
    return JSON.parse(content);
  }
}
