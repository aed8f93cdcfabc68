import { Sig } from 'app/chains/Sig';
import { getChainConfigById } from 'app/chains/state/readChains';
import { $address } from 'app/core/api/fields';
import type { RootState } from 'app/shell/store/store';
import { z } from 'zod';

/** What a contract can hold: 256 bits. */
export const isTokenId = (text: string): boolean =>
  /^\d{1,78}$/.test(text) && BigInt.asUintN(256, BigInt(text)) === BigInt(text);

// A contract that can't be asked for the item would spoil what is asked of the others.
const $storedCollection = z
  .object({ chainConfigId: z.string(), contractAddress: $address })
  .and(
    z.discriminatedUnion('standard', [
      z.object({ standard: z.literal('erc721'), tokenId: z.string().catch('') }),
      z.object({ standard: z.literal('erc1155'), tokenId: z.string().refine(isTokenId) }),
    ]),
  );

/**
 * The collections that an account's owner added by hand. One that can't be read costs itself only. As with
 * tokens, the id under which a collection is stored may differ from its id now.
 */
export const listCustomCollections = ({ portfolio }: RootState, owner: string) =>
  Object.entries(portfolio.customCollections[owner] ?? {}).flatMap(([storedId, stored]) => {
    const collection = $storedCollection.safeParse(stored).data;
    const config = collection && getChainConfigById(collection.chainConfigId);
    if (!config) return [];
    const { contractAddress: address, ...rest } = collection;
    return {
      ...rest,
      address,
      storedId,
      sigId: Sig.craftOn(config, address),
      chainId: config.chainId,
    };
  });

export type StoredCollection = ReturnType<typeof listCustomCollections>[number];
