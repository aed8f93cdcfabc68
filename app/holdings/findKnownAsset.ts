import { findNetwork } from 'app/chains/state/readChains';
import { store } from 'app/core/store/access';
import type { RootState } from 'app/shell/store/store';
import { COIN_DECIMALS } from 'kits/chains';
import { collectionsApi } from './collections/collections';
import { selectHoldingsQuery } from './holdingsQuery';
import { areTokensListed, findHeldToken } from './tokens/findHeldToken';

interface KnownAsset {
  standard: 'native' | 'erc20' | 'erc721' | 'erc1155';
  name: string;
  symbol: string;
  decimals?: number;
  logoUrl?: string;
  /** Whether nobody but its maker vouches for its name: somebody added it by hand, or anybody may have sent it. */
  namesItself: boolean;
}

/** A chain's coin, or what the current account holds, as far as its lists are there. Asks nobody. */
export function findKnownAsset(chainId: number, address: string): KnownAsset | undefined {
  if (address === NativeTokenAddress) {
    const coin = findNetwork(chainId)?.nativeToken;
    return coin && { ...coin, decimals: COIN_DECIMALS, standard: 'native', namesItself: false };
  }
  const held = findHeldToken(chainId, address) ?? findHeldCollection(chainId, address);
  const { excludeUnverifiedAssets } = store.getState().settings;
  return held && { ...held, namesItself: held.isCustom || !excludeUnverifiedAssets };
}

const readCollections = (state: RootState) =>
  collectionsApi.endpoints.collections.select(selectHoldingsQuery(state))(state).data;

/** Whether these lists are there. They come a moment after the wallet has opened. */
export const areAssetsListed = (state: RootState): boolean =>
  areTokensListed(state) && readCollections(state) !== undefined;

function findHeldCollection(chainId: number, address: string) {
  const collection = readCollections(store.getState())?.items.find(
    it => it.chainId === chainId && it.address === address.toLowerCase(),
  );
  return collection && { ...collection, decimals: 0 };
}
