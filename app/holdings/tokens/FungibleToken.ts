import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { Sig } from 'app/chains/Sig';
import { getChainConfigFromChainId } from 'app/chains/state/readChains';
import { $address, $decimals, optional } from 'app/core/api/fields';
import { BigNumber } from 'bignumber.js';
import { z } from 'zod';

/**
 * An exact decimal in plain notation. Records hold texts and no objects, so that a record which an
 * answer doesn't change stays the same one, and its row isn't drawn again.
 */
export type DecimalText = string;

/** A coin or token that the account holds. What isn't known is absent: it is never 0. */
export interface FungibleToken {
  sigId: string;
  chainId: number;
  /** Absent for a network that the wallet doesn't know. */
  chainConfigId?: string;
  isMainnet?: boolean;
  /** In lower case; the zero address for a chain's own coin. */
  address: string;
  standard: 'native' | 'erc20';
  isNative: boolean;
  /** The user added it, or the network that it belongs to. */
  isCustom?: boolean;
  source?: string;
  /** Without them an amount can't be read: such a token is neither sent nor stored. */
  decimals?: number;
  name: string;
  /** In capitals. */
  symbol: string;
  /** Empty without a logo. */
  logoUrl: string;
  /** In the smallest unit. */
  rawBalance?: string;
  balance?: DecimalText;
  exchange: TokenExchange;
}

export interface TokenExchange {
  name?: string;
  usdPrice?: DecimalText;
  /** Of one token, in the display currency. */
  price?: DecimalText;
  /** Of all that the account holds, in the display currency. */
  balance?: DecimalText;
  lastBlockUpdate?: number;
  /** In per cent. */
  changePercentage24h?: number;
}

/** A token's price as the server tells it. */
export const $price = z.object({
  usd_price: optional(z.number().nonnegative()),
  exchange_name: optional(z.string()),
  last_block_update: optional(z.number()),
  change_percentage_24h: optional(z.number()),
});

/** What is known of a token's price, whatever the display currency. */
export type TokenPrice = Pick<
  TokenExchange,
  'name' | 'usdPrice' | 'lastBlockUpdate' | 'changePercentage24h'
>;

/** A price of 0 says that nobody knows it. */
export const toPrice = (price: Partial<z.output<typeof $price>>): TokenPrice => ({
  name: price.exchange_name,
  usdPrice: price.usd_price ? new BigNumber(price.usd_price).toFixed() : undefined,
  lastBlockUpdate: price.last_block_update,
  changePercentage24h: price.change_percentage_24h,
});

export const $balanceItem = $price.extend({
  chain_id: z.number(),
  token_address: $address,
  decimals: $decimals,
  standard: z.enum(['native', 'erc20']),
  name: optional(z.string()),
  symbol: optional(z.string()),
  logo_url: optional(z.string()),
  raw_balance: optional(z.string().regex(/^\d*$/)),
  is_custom: optional(z.boolean()),
  source: optional(z.string()),
});

type ServedItem = z.output<typeof $balanceItem>;

/** A holding, from the server or read from the chain. */
export type BalanceItem = Pick<ServedItem, 'chain_id' | 'token_address' | 'standard'> &
  Partial<ServedItem>;

/**
 * The record that every screen reads, still without values in the display currency. Throws for a
 * network that the wallet doesn't know.
 */
export function toFungibleToken(item: BalanceItem, price = toPrice(item)): FungibleToken {
  const { chain_id: chainId, token_address: address, standard, decimals } = item;
  const config = getChainConfigFromChainId(chainId);
  const rawBalance = item.raw_balance || undefined;
  return {
    sigId: Sig.craft(chainId, address),
    chainId,
    chainConfigId: config && getChainConfigId(config),
    isMainnet: config?.isMainnet,
    address,
    standard,
    isNative: standard === 'native',
    isCustom: item.is_custom,
    source: item.source,
    decimals,
    name: item.name || 'Unknown Token',
    symbol: item.symbol?.toUpperCase() || 'UNKNOWN',
    logoUrl: item.logo_url ?? '',
    rawBalance,
    balance:
      rawBalance === undefined || decimals === undefined
        ? undefined
        : new BigNumber(rawBalance).shiftedBy(-decimals).toFixed(),
    exchange: price,
  };
}

const converted = new WeakMap<FungibleToken, { rate: number | undefined; token: FungibleToken }>();

/**
 * The token with its values in the display currency, of which one US dollar buys `rate`. The same
 * record at the same rate gives the same result.
 */
export function inCurrency(token: FungibleToken, rate: number | undefined): FungibleToken {
  const known = converted.get(token);
  if (known && known.rate === rate) return known.token;
  const { usdPrice } = token.exchange;
  const price = rate && usdPrice ? new BigNumber(usdPrice).times(rate).toFixed() : undefined;
  const balance =
    price && token.balance ? new BigNumber(token.balance).times(price).toFixed() : undefined;
  const result = { ...token, exchange: { ...token.exchange, price, balance } };
  converted.set(token, { rate, token: result });
  return result;
}
