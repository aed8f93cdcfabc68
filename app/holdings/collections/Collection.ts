import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { findNetwork } from 'app/chains/state/readChains';
import { $address, $name, dispensable } from 'app/core/api/fields';
import appLabels from 'app/design-system/labels/appLabels';
import { ChainId } from 'kits/chains';
import { z } from 'zod';
import { craftSigId } from '../craftSigId';

const { unknown } = appLabels.holdings;

const text = dispensable(z.string());
const number = dispensable(z.number());

const $served = z.object({
  chain_id: z.number(),
  standard: z.enum(['erc721', 'erc1155']),
  collection_address: $address,
  name: dispensable($name),
  symbol: dispensable($name),
  item_amount: number,
  logo: text,
  banner: text,
  is_custom: dispensable(z.boolean()),
  floor_price: number,
  floor_price_usd: number,
  floor_price_currency: number,
  last_update_price_utc: number,
});

/** A collection in the server's format. Collections that are read from a chain use it, too. */
export type CollectionItem = z.input<typeof $served>;

/** A collection of which the account holds at least one NFT. */
export interface Collection {
  sigId: string;
  chainId: number;
  chainConfigId?: string;
  isTestnet: boolean;
  address: string;
  standard: 'erc721' | 'erc1155';
  name: string;
  symbol: string;
  /** Empty without a logo. */
  logoUrl: string;
  /** The logo's URL if there is no banner. */
  bannerUrl: string;
  /** How many items the account holds. */
  amount?: number;
  floorPrice?: number;
  floorPriceUsd?: number;
  floorPriceCurrency?: number;
  lastUpdatePriceUtc?: number;
  isCustom?: boolean;
  /** Collections are listed by this number, the lowest first. Those without it come last. */
  rankRating?: number;
}

export const $collection = $served.transform((item, context): Collection => {
  const { chain_id: chainId, collection_address: address, standard, name } = item;
  const config = findNetwork(chainId);
  return {
    sigId: craftSigId(chainId, address, context),
    chainId,
    chainConfigId: config && getChainConfigId(config),
    isTestnet: !config?.isMainnet,
    address,
    standard,
    name: name || unknown.collection,
    symbol: item.symbol || unknown.symbol,
    logoUrl: item.logo || '',
    bannerUrl: item.banner || item.logo || '',
    amount: item.item_amount,
    floorPrice: item.floor_price,
    floorPriceUsd: item.floor_price_usd,
    floorPriceCurrency: item.floor_price_currency,
    lastUpdatePriceUtc: item.last_update_price_utc,
    isCustom: item.is_custom,
    rankRating: getRankRating(chainId, standard, name),
  };
});

/** Whether the name suggests a first-party collection. */
export function isQuillBias(name: string | undefined): boolean {
  const lower = name?.toLowerCase() ?? '';
  return ['marrow', 'kestrel ', ' kestrel'].some(word => lower.includes(word));
}

const RANKED_CHAINS: number[] = [ChainId.KESTREL, ChainId.LARKSPUR];

/**
 * Lower ranks are listed first: Kestrel before Larkspur, ERC-721 before ERC-1155, first-party collections before
 * others. `undefined` on other chains.
 */
export function getRankRating(
  chainId: number,
  standard: string,
  name: string | undefined,
): number | undefined {
  const chainRank = RANKED_CHAINS.indexOf(chainId);
  const standardRank = ['erc721', 'erc1155'].indexOf(standard);
  if (chainRank < 0 || standardRank < 0) return undefined;
  return chainRank * 4 + standardRank * 2 + (isQuillBias(name) ? 1 : 2);
}
