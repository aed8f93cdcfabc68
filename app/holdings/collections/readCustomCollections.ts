import { getChainConfigById } from 'app/chains/state/readChains';
import { $address, $safeArray } from 'app/core/api/fields';
import { z } from 'zod';
import type { CollectionItem } from './Collection';

/** What a contract can hold: 256 bits. */
const isTokenId = (text: string) =>
  /^\d{1,78}$/.test(text) && BigInt.asUintN(256, BigInt(text)) === BigInt(text);

// A contract that can't be asked for the item would spoil what is asked of the others.
const $stored = z
  .object({ chainConfigId: z.string(), contractAddress: $address })
  .and(
    z.discriminatedUnion('standard', [
      z.object({ standard: z.literal('erc721'), tokenId: z.string().catch('') }),
      z.object({ standard: z.literal('erc1155'), tokenId: z.string().refine(isTokenId) }),
    ]),
  );

/** Those of the collections that the owner added by hand and still holds, read from the chains. */
export async function readCustomCollections(
  owner: string,
  chainConfigIds: string[],
  stored: unknown[],
): Promise<CollectionItem[]> {
  const shown = $safeArray(stored, $stored).flatMap(
    ({ chainConfigId, contractAddress: address, standard, tokenId }) => {
      const config = chainConfigIds.includes(chainConfigId) && getChainConfigById(chainConfigId);
      return config ? { chainId: config.chainId, address, standard, tokenId } : [];
    },
  );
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
