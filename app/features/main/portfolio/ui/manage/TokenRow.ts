import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { findNetwork } from 'app/chains/state/readChains';
import type { CustomToken } from 'app/holdings/portfolioSlice';
import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import type { ProxyTokenInfo } from 'app/holdings/tokensApi';

/** A token to choose, with its switch. */
export interface TokenRow {
  sigId: string;
  chainId: number;
  address: string;
  name: string;
  symbol: string;
  logoUrl: string;
  isNative: boolean;
  isCustom: boolean;
  /** Of a token that the account doesn't list yet: what the server's search knows of it. */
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
  // One that the server lists, too, would be back at once.
  isCustom: token.source === 'rpc',
});

/** Nothing for a token that has no contract on its chain. */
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

/** The record of a found token that the account is to list from now on. */
export function toCustomToken(row: TokenRow, account: string): CustomToken | undefined {
  const config = findNetwork(row.chainId);
  const decimals = row.found?.decimals;
  // Without its decimals an amount of it can't be read.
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
