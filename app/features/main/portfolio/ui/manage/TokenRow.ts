import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { findNetwork } from 'app/chains/state/readChains';
import type { CustomToken } from 'app/holdings/portfolioSlice';
import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import type { ProxyTokenInfo } from 'app/holdings/tokensApi';

/** A token in the list of `ManageTokens`. */
export interface TokenRow {
  sigId: string;
  chainId: number;
  address: string;
  name: string;
  symbol: string;
  logoUrl: string;
  isNative: boolean;
  isCustom: boolean;
  /** Only set for a token that the server's search has found, and that the account doesn't list yet. */
  found?: { decimals?: number };
}

export const fromToken = (token: FungibleToken): TokenRow => ({
  sigId: token.sigId,
  chainId: token.chainId,
  address: token.address,
  name: token.name,
  symbol: token.symbol,
  logoUrl: token.logoUrl,
  isNative: token.isNative,
  // If the server lists a custom token, too, it can't be removed: it would reappear at once.
  isCustom: token.source === 'rpc',
});

/** `undefined` for a token that has no contract on its chain. */
export const fromSearch = (token: ProxyTokenInfo): TokenRow | undefined =>
  token.sigId === undefined
    ? undefined
    : {
        sigId: token.sigId,
        chainId: token.chainId,
        address: token.contractAddress,
        name: token.name,
        symbol: token.symbol,
        logoUrl: token.logoUrl,
        isNative: token.isNative,
        isCustom: true,
        found: { decimals: token.decimals },
      };

/** Converts a found token into a custom token of the account. */
export function toCustomToken(row: TokenRow, account: string): CustomToken | undefined {
  const config = findNetwork(row.chainId);
  const decimals = row.found?.decimals;
  // Without decimals, the token's amounts can't be read.
  if (!config || decimals === undefined) return undefined;
  const { sigId, address, symbol, name, logoUrl } = row;
  return {
    account,
    sigId,
    configId: getChainConfigId(config),
    address,
    decimals: String(decimals),
    symbol,
    name,
    logoUrl,
  };
}
