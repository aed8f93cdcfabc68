import { createSelector, weakMapMemoize } from '@reduxjs/toolkit';
import type { NativeToken } from 'app/chains/ChainConfig';
import { Sig } from 'app/chains/Sig';
import { findNetwork } from 'app/chains/state/readChains';
import { selectItemFromInfiniteEntitySet } from 'app/core/api/entitySet';
import { selectHoldingsQuery } from 'app/holdings/holdingsQuery';
import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import { fungibleTokensApi } from 'app/holdings/tokens/fungibleTokens';
import { type ProxyTokenInfo, tokensApi } from 'app/holdings/tokensApi';
import type { RootState } from 'app/shell/store/store';
import { isAddress } from 'kits/chains';
import { craftCurrency } from 'kits/swap';
import { dexApi } from './dexApi';
import { type DexToken, toDexToken, toFoundDexToken } from './dexToken';

// Creating these selectors costs more than using them, so each is created once.
const selectList = weakMapMemoize((chainId: number, query?: string) =>
  dexApi.endpoints.dexTokenList.select({ chainId, query }),
);
const selectSearch = weakMapMemoize((chainId: number, address: string) =>
  tokensApi.endpoints.searchTokenByAddress.select({ chainId, address }),
);
const selectHoldings = createSelector([selectHoldingsQuery], query =>
  fungibleTokensApi.endpoints.fungibleTokens.select(query),
);

const findListed = (state: RootState, id: string, chainId: number, query?: string) =>
  selectItemFromInfiniteEntitySet(id, selectList(chainId, query)(state).data?.pages ?? []) ??
  state.dex.foundTokens[id];

const findHeld = (state: RootState, id: string) => selectHoldings(state)(state).data?.entities[id];

/**
 * Finds a token in the swap's token list, among tokens chosen from a search, in the account's portfolio, or in the
 * response to a search by its address. Native coins are known without these.
 */
export function selectDexToken(state: RootState, id = '', query?: string): DexToken | undefined {
  const place = readTokenId(id);
  if (!place) return undefined;
  const { chainId, address } = place;
  const token = merge(
    findListed(state, id, chainId, query),
    findHeld(state, id),
    selectSearch(chainId, address)(state).data,
  );
  if (token || address !== NativeTokenAddress) return token;
  const coin = findNetwork(chainId)?.nativeToken;
  return coin && toDexCoin(id, chainId, coin);
}

/** Whether no list has the token. This may also be a native coin, which is known without a list. */
export function selectIsUnlisted(state: RootState, id: string): boolean {
  const place = readTokenId(id);
  return place !== undefined && !findListed(state, id, place.chainId) && !findHeld(state, id);
}

/** Memoized, so that the same records return the same object. */
const merge = weakMapMemoize(
  (listed?: DexToken, held?: FungibleToken, found?: ProxyTokenInfo): DexToken | undefined => {
    if (listed) {
      const logos = [listed.logoUri, held?.logoUrl, found?.logoUrl];
      const logoUri = logos.find(logo => logo && URL.canParse(logo)) ?? '';
      return { ...listed, balance: held?.balance, logoUri };
    }
    return held ? toDexToken(held) : found && toFoundDexToken(found);
  },
);

const toDexCoin = weakMapMemoize(
  (proxyId: string, chainId: number, coin: NativeToken): DexToken => ({
    currency: craftCurrency(chainId, NativeTokenAddress, coin.decimals, coin.symbol, coin.name),
    proxyId,
    logoUri: coin.logoUrl ?? '',
  }),
);

/** The chain and the address in a token's id. `undefined` if the network is unknown or the address is invalid. */
export function readTokenId(id: string): { chainId: number; address: string } | undefined {
  const unwrapped = Sig.unwrap(id);
  return unwrapped && isAddress(unwrapped.salt)
    ? { chainId: unwrapped.chainConfig.chainId, address: unwrapped.salt.toLowerCase() }
    : undefined;
}
