import { Sig } from 'app/chains/Sig';
import { getChainConfigById } from 'app/chains/state/readChains';
import { $address } from 'app/core/api/fields';
import type { RootState } from 'app/shell/store/store';
import { z } from 'zod';

/** Whether a text is a decimal number that fits into a `uint256`. */
export const isTokenId = (text: string): boolean =>
  /^\d{1,78}$/.test(text) && BigInt.asUintN(256, BigInt(text)) === BigInt(text);

// An invalid ERC-1155 token ID would break the multicall for all other collections.
const $storedCollection = z
  .object({ chainConfigId: z.string(), contractAddress: $address })
  .and(
    z.discriminatedUnion('standard', [
      z.object({ standard: z.literal('erc721'), tokenId: z.string().catch('') }),
      z.object({ standard: z.literal('erc1155'), tokenId: z.string().refine(isTokenId) }),
    ]),
  );

/**
 * The collections that the user added to an account. Damaged records are left out. `storedId` may differ from the
 * present `sigId`: see `listCustomTokens`.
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
