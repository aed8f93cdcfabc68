import type { Collection } from '../chains/worldMap.ts';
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
      return json(describePiece(collection, tokenId, origin));
    },
  };
}

/** A piece's metadata, in the form that all marketplaces read. */
export const describePiece = ({ name, symbol }: Collection, id: number, origin: string) => ({
  name: `${name} #${id}`,
  description: `Number ${id} of ${name}.`,
  image: `${origin}/images/collectibles/${symbol}-${id}.png`,
  attributes: [{ trait_type: 'Number', value: id }],
});
