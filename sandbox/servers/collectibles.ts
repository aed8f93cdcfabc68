import { json, Refusal } from '../http/answers.ts';
import type { Routes } from '../http/routes.ts';
import type { World } from './World.ts';

/** Where the token URIs of the NFT contracts lead: name, description and picture of one token. */
export function collectibleRoutes({ chains }: World): Routes {
  return {
    'GET /:chainId/:address/:id': ({ origin }, { chainId, address, id = '' }) => {
      const collection = chains
        .find(({ plan }) => `${plan.id}` === chainId)
        ?.plan.collections.find(it => it.address.toLowerCase() === address?.toLowerCase());
      // ERC-1155 clients put the id into the URI as 64 hexadecimal digits.
      const tokenId = id.length === 64 ? Number.parseInt(id, 16) : Number(id);
      if (!collection || !Number.isSafeInteger(tokenId)) throw new Refusal(404, 'No such token');
      return json({
        name: `${collection.name} #${tokenId}`,
        description: `Number ${tokenId} of ${collection.name}.`,
        image: `${origin}/images/collectibles/${collection.symbol}-${tokenId}.png`,
        attributes: [{ trait_type: 'Number', value: tokenId }],
      });
    },
  };
}
