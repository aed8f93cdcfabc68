import { formatAddress } from 'app/chains/rules/formatAddress';
import { toName, toUnit } from 'app/core/untrustedTexts/untrustedTexts';
import { shortenItemId } from 'app/holdings/collections/shortenItemId';
import { findKnownAsset } from 'app/holdings/findKnownAsset';
import type { TokenAnswer } from 'app/holdings/ui/useTokenAnswers';
import { COIN_DECIMALS } from 'kits/chains';

export interface Asset {
  /** `undefined` or the zero address for the native coin. */
  address?: string;
  name?: string;
  symbol?: string;
  logoUrl?: string;
  decimals?: number;
  /** The token IDs of NFTs, if the request contains them. */
  itemIds?: readonly string[];
}

/**
 * Names an asset as the account's own lists do. Any other name may be chosen to deceive, and so may an unverified name
 * in these lists. Then `source`, the shortened address, is shown beside the name.
 */
export function describeAsset(
  chainId: number,
  asset: Asset,
  tokens: ReadonlyMap<string, TokenAnswer>,
) {
  const { address = NativeTokenAddress, itemIds } = asset;
  const known = findKnownAsset(chainId, address);
  const isKnown = known !== undefined && !known.hasUnverifiedName;
  const token = tokens.get(address.toLowerCase());
  const decimals =
    address === NativeTokenAddress ? COIN_DECIMALS : findDecimals(token, known ?? asset);
  const short = formatAddress(address);
  const name = toName((known ?? asset).name);
  const symbol = toUnit((known ?? asset).symbol);
  // A token with decimals isn't an NFT, even if a list or the request says so.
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

/**
 * The decimals that the contract returns. If it has none, those of a list or the request. `undefined` until the
 * contract has responded.
 */
function findDecimals(
  token: TokenAnswer | undefined,
  { standard, decimals }: { standard?: string; decimals?: number },
): number | undefined {
  // A false list could call a token an NFT collection. Then sending the whole balance would look like sending one NFT.
  const isNft = standard === 'erc721' || standard === 'erc1155';
  const isMistaken = isNft && token?.decimals;
  return !token || isMistaken ? undefined : (token.decimals ?? decimals);
}
