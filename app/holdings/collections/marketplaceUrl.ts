import { KESTREL_PREFIX } from 'app/chains/rules/formatAddress';
import { path } from 'app/core/api/path';
import {
  KESTREL_GAME_URL,
  KESTREL_MARKETPLACE_URL,
  LARKSPUR_GAME_URL,
  LARKSPUR_MARKETPLACE_URL,
} from 'app/core/config/buildConfig';
import { ChainId } from 'kits/chains';

const SITES: { [chainId: number]: { market: string; game: string } | undefined } = {
  [ChainId.KESTREL]: { market: KESTREL_MARKETPLACE_URL, game: KESTREL_GAME_URL },
  [ChainId.LARKSPUR]: { market: LARKSPUR_MARKETPLACE_URL, game: LARKSPUR_GAME_URL },
};

/** NFTs of Kestrel's own game are traded on the game's website. Maps the name of a collection to its page there. */
const QUILL_SUPPORTED_COLLECTION = new Map([
  ['Marrow', 'marrows'],
  ['Marrow Accessory', 'accessories'],
  ['Marrow Trinket', 'trinkets'],
  ['Marrow Emblem', 'emblems'],
  ['Marrow Land', 'lands'],
  ['Ondara Land', 'lands'],
  ['Marrow Land Item', 'items'],
  ['Ondara Item', 'items'],
  ['Marrow Material', 'materials'],
  ['Marrow Material Item', 'materials'],
  ['Marrow Consumable Item', 'consumables'],
  ['Marrow Consumable', 'consumables'],
]);

/** The URL where an NFT is traded. `undefined` on chains without a first-party marketplace. */
export function buildMarketplaceUri(
  itemId: string,
  chainId: number,
  collectionName: string,
  contractAddress: string,
): string | undefined {
  const sites = SITES[chainId];
  if (!sites) return undefined;
  const kind = QUILL_SUPPORTED_COLLECTION.get(collectionName);
  if (kind) return `${sites.game}/marketplace/${kind}`;
  const address = contractAddress.replace('0x', KESTREL_PREFIX);
  return `${sites.market}/collections/${address}${path`/${itemId}`}`;
}
