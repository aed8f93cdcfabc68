/*
 * Reads the names and balances of the collections that the user added by hand, with one request
 * per chain and all chains at once. A chain that fails or takes too long costs only its own
 * collections, whose IDs are reported as unread. Both result lists are filled in the order in
 * which the chains answer.
 */
import { waitAtMost } from 'kits/waitAtMost';
import type { CollectionItem } from './Collection';
import type { StoredCollection } from './listCustomCollections';

interface CustomReading {
  /** The collections of which the owner still holds NFTs. */
  items: CollectionItem[];
  /** The IDs of the collections whose balance couldn't be read. */
  unreadIds: string[];
}

async function fetchCollections(
  chainId: number,
  owner: string,
  collections: StoredCollection[],
  patienceMs: number,
) {
  try {
    const { multicallCollections } = await import('./collectionContracts');
    const answering = multicallCollections(chainId, owner, collections);
    // Without `await`, a rejection would leave the function before `catch` could turn it into
    // `undefined`.
    return await waitAtMost(patienceMs, answering);
  } catch (error) {
    Log.error('Error fetching custom collections', error);
    return undefined;
  }
}

/** Reads the user's custom collections from their chains. */
export async function readCustomCollections(
  owner: string,
  chainConfigIds: string[],
  stored: StoredCollection[],
  patienceMs: number,
): Promise<CustomReading> {
  const shown = stored.filter(({ chainConfigId }) => chainConfigIds.includes(chainConfigId));
  const reading: CustomReading = { items: [], unreadIds: [] };
  const readChain = async (chainId: number) => {
    const onChain = shown.filter(collection => collection.chainId === chainId);
    const answers = await fetchCollections(chainId, owner, onChain, patienceMs);
    // Answers are matched to collections by index, so `onChain` must keep the order in which it
    // was sent.
    for (const [index, { address, standard, sigId }] of onChain.entries()) {
      const { name, balance } = answers?.[index] ?? {};
      // An undefined balance is unread and gets reported. A balance of zero was read, and the
      // collection is dropped silently.
      if (balance === undefined) reading.unreadIds.push(sigId);
      if (!balance) continue;
      reading.items.push({
        chain_id: chainId,
        collection_address: address,
        standard,
        name,
        item_amount: Number(balance),
        is_custom: true,
      });
    }
  };
  // The set keeps a chain with several collections from being read, and listed, more than once.
  await Promise.all([...new Set(shown.map(({ chainId }) => chainId))].map(readChain));
  return reading;
}
