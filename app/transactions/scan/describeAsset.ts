import { formatAddress } from 'app/chains/rules/formatAddress';
import { toName, toUnit } from 'app/core/strangers/strangerTexts';
import { shortenItemId } from 'app/holdings/collections/shortenItemId';
import { findKnownAsset } from 'app/holdings/findKnownAsset';
import type { TokenAnswer } from 'app/holdings/ui/useTokenAnswers';
import { COIN_DECIMALS } from 'kits/chains';

export interface Asset {
  /** None for the chain's coin. */
  address?: string;
  name?: string;
  symbol?: string;
  logoUrl?: string;
  decimals?: number;
  /** Which pieces of a collection, as far as the request names them. */
  itemIds?: readonly string[];
}

/**
 * As the wallet's own lists name it. Whatever else a token is called, it calls itself: then its address, the
 * `source`, stands with the name.
 */
export function describeAsset(
  chainId: number,
  asset: Asset,
  tokens: ReadonlyMap<string, TokenAnswer>,
) {
  const { address = NativeTokenAddress, itemIds } = asset;
  const known = findKnownAsset(chainId, address);
  const isKnown = known !== undefined && !known.namesItself;
  const token = tokens.get(address.toLowerCase());
  const decimals =
    address === NativeTokenAddress ? COIN_DECIMALS : findDecimals(token, known ?? asset);
  const short = formatAddress(address);
  const name = toName((known ?? asset).name);
  const symbol = toUnit((known ?? asset).symbol);
  // What has decimals has no pieces, whatever a list or the request says.
  const isIndivisible = token ? !token.decimals : (known ?? asset).decimals === 0;
  const items = isIndivisible ? listItems(itemIds) : '';
  return {
    address,
    isKnown,
    token,
    decimals,
    logoUrl: known?.logoUrl || asset.logoUrl,
    name: (name || symbol || short) + items,
    symbol: (symbol || name || short) + items,
    source: isKnown || !(name || symbol) ? undefined : short,
  };
}

const MOST_ITEMS = 20;

const listItems = (ids: readonly string[] = []): string =>
  ids
    .slice(0, MOST_ITEMS)
    .map((id, index) => `${index > 0 ? ',' : ''} #${shortenItemId(id)}`)
    .join('') + (ids.length > MOST_ITEMS ? ' …' : '');

/** The contract knows best. Where it has none, a list may tell them. */
function findDecimals(
  token: TokenAnswer | undefined,
  { standard, decimals }: { standard?: string; decimals?: number },
): number | undefined {
  // Else a list could pass a token for a collection, and all that somebody has of it for one piece.
  const isNft = standard === 'erc721' || standard === 'erc1155';
  const isMistaken = isNft && token?.decimals;
  return !token || isMistaken ? undefined : (token.decimals ?? decimals);
}
