import { $address, $decimals, $name, dispensable, optional } from 'app/core/api/fields';
import { craftSigId } from 'app/holdings/craftSigId';
import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import type { ProxyTokenInfo } from 'app/holdings/tokensApi';
import { type Currency, craftCurrency } from 'kits/swap';
import { z } from 'zod';

/** A native coin or a token, with what the swap screens need. */
export interface DexToken {
  currency: Currency;
  /** The asset id, made by `Sig.craft`. */
  proxyId: string;
  /** The account's balance in whole tokens. `undefined` if the account's token list doesn't have it. */
  balance?: string;
  /** Empty if there is no logo. */
  logoUri: string;
  tags?: unknown;
}

export const $dexToken = z
  .object({
    chain_id: z.number(),
    address: $address,
    decimal: $decimals,
    token_standard: z.enum(['native', 'erc20']),
    name: dispensable($name),
    symbol: dispensable($name),
    logo_uri: dispensable(z.string()),
    tags: optional(z.unknown()),
  })
  .transform(
    ({ chain_id, address, decimal, symbol, name, logo_uri, tags }, context): DexToken => ({
      currency: craftCurrency(chain_id, address, decimal, symbol || undefined, name || undefined),
      proxyId: craftSigId(chain_id, address, context),
      logoUri: logo_uri || '',
      tags,
    }),
  );

const USUAL_DECIMALS = 18;

/** Converts a token of the account's portfolio, for tokens that the swap's own list lacks. */
export const toDexToken = (token: FungibleToken): DexToken => ({
  currency: craftCurrency(
    token.chainId,
    token.address,
    token.decimals ?? USUAL_DECIMALS,
    token.symbol,
    token.name,
  ),
  proxyId: token.sigId,
  balance: token.balance,
  logoUri: token.logoUrl,
});

/** Converts a token that the server found by its address. */
export const toFoundDexToken = (info: ProxyTokenInfo): DexToken | undefined =>
  info.sigId
    ? {
        currency: craftCurrency(
          info.chainId,
          info.contractAddress,
          info.decimals ?? USUAL_DECIMALS,
          info.symbol,
          info.name,
        ),
        proxyId: info.sigId,
        logoUri: info.logoUrl,
      }
    : undefined;
