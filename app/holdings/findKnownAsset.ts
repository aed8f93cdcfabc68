import { store } from 'app/core/store/access';
import { COIN_DECIMALS } from 'kits/chains';
import { findNetwork } from './assetNetwork';
import { collectionsApi } from './collections/collections';
import { selectHoldingsQuery } from './holdingsQuery';
import { findHeldToken } from './tokens/findHeldToken';

interface KnownAsset {
  standard: 'native' | 'erc20' | 'erc721' | 'erc1155';
  name: string;
  symbol: string;
  decimals?: number;
  logoUrl?: string;
}

/** A chain's coin, or what the current account holds, as far as its lists are there. Asks nobody. */
export function findKnownAsset(chainId: number, address: string): KnownAsset | undefined {
  if (address === NativeTokenAddress) {
    const coin = findNetwork(chainId)?.nativeToken;
    return coin && { ...coin, decimals: COIN_DECIMALS, standard: 'native' };
  }
  return findHeldToken(chainId, address) ?? findHeldCollection(chainId, address);
}

function findHeldCollection(chainId: number, address: string): KnownAsset | undefined {
  const state = store.getState();
  const { data } = collectionsApi.endpoints.collections.select(selectHoldingsQuery(state))(state);
  const collection = data?.items.find(
    it => it.chainId === chainId && it.address === address.toLowerCase(),
  );
  return collection && { ...collection, decimals: 0 };
}
