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
  /**
   * Whether the asset's name is unverified, and may be misleading. That is so if the user added the asset by hand, or
   * chose to see unverified assets.
   */
  hasUnverifiedName: boolean;
}

/**
 * Finds a chain's native coin, or a token or collection that the current account holds. Sends no request, so it returns
 * `undefined` for tokens and collections until the account's lists have loaded.
 */
export function findKnownAsset(chainId: number, address: string): KnownAsset | undefined {
  if (address === NativeTokenAddress) {
    const coin = findNetwork(chainId)?.nativeToken;
    return (
      coin && { ...coin, decimals: COIN_DECIMALS, standard: 'native', hasUnverifiedName: false }
    );
  }
  const held = findHeldToken(chainId, address) ?? findHeldCollection(chainId, address);
  const { excludeUnverifiedAssets } = store.getState().settings;
  return held && { ...held, hasUnverifiedName: held.isCustom || !excludeUnverifiedAssets };
}

const readCollections = (state: RootState) =>
  collectionsApi.endpoints.collections.select(selectHoldingsQuery(state))(state).data;

/** Whether the account's lists have loaded. That takes a moment after the wallet opens. */
export const areAssetsListed = (state: RootState): boolean =>
  areTokensListed(state) && readCollections(state) !== undefined;

function findHeldCollection(chainId: number, address: string) {
  const collection = readCollections(store.getState())?.items.find(
    it => it.chainId === chainId && it.address === address.toLowerCase(),
  );
  return collection && { ...collection, decimals: 0 };
}
