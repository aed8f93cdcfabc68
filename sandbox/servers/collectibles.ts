import { type Collection, findCollection } from '../chains/worldMap.ts';
import { html, json, Refusal } from '../http/answers.ts';
import type { Routes } from '../http/routes.ts';
import { describeOddPieces } from './oddPieces.ts';
import type { World } from './World.ts';

/** Serves the NFTs' metadata, to which the contracts' token URIs lead. */
export function collectibleRoutes({ chains }: World): Routes {
  return {
    'GET /:chainId/:address/:id': ({ origin }, { chainId, address, id = '' }) => {
      const plan = chains.find(chain => `${chain.plan.id}` === chainId)?.plan;
      const collection = plan && findCollection(plan, address);
      // ERC-1155 clients put the id into the URI as 64 hexadecimal digits.
      const tokenId = id.length === 64 ? Number.parseInt(id, 16) : Number(id);
      if (!collection || !Number.isSafeInteger(tokenId)) throw new Refusal(404, 'No such token');
      const piece = describePiece(collection, tokenId, origin);
      return typeof piece === 'string' ? html(piece) : json(piece);
    },
  };
}

/** An NFT's metadata in the usual format of marketplaces. A string is a broken response, which isn't JSON. */
export const describePiece = (
  { name, symbol, hasOddPieces }: Collection,
  id: number,
  origin: string,
): object | string =>
  (hasOddPieces && describeOddPieces(`${origin}/images/odd`)[id - 1]) || {
    name: `${name} #${id}`,
    description: `Number ${id} of ${name}.`,
    image: `${origin}/images/collectibles/${symbol}-${id}.png`,
    attributes: [{ trait_type: 'Number', value: id }],
  };
