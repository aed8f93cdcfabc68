import type { CollectionItem } from './Collection';
import type { OwnCollection } from './ownCollections';

/** Those of the collections that the owner added by hand and still holds, read from the chains. */
export async function readCustomCollections(
  owner: string,
  chainConfigIds: string[],
  own: OwnCollection[],
): Promise<CollectionItem[]> {
  const shown = own.filter(({ chainConfigId }) => chainConfigIds.includes(chainConfigId));
  if (shown.length === 0) return [];
  try {
    const { multicallCollections } = await import('../multicall');
    const chainIds = [...new Set(shown.map(({ chainId }) => chainId))];
    const held = await Promise.all(
      chainIds.map(chainId =>
        multicallCollections(
          chainId,
          owner,
          shown.filter(collection => collection.chainId === chainId),
        ),
      ),
    );
    return held.flatMap(collections =>
      (collections ?? []).map(({ chainId, address, standard, name, balance }) => ({
        chain_id: chainId,
        collection_address: address,
        standard,
        name,
        item_amount: Number(balance),
        is_custom: true,
      })),
    );
  } catch (error) {
    Log.error('Error fetching custom collections', error);
    return [];
  }
}
