import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { findNetwork, getDefaultChainConfig } from 'app/chains/state/readChains';
import { $address, $decimals, $name, dispensable } from 'app/core/api/fields';
import appLabels from 'app/design-system/labels/appLabels';
import { BigNumber } from 'bignumber.js';
import { COIN_DECIMALS } from 'kits/chains';
import { z } from 'zod';
import { craftSigId } from '../craftSigId';

const { unknown } = appLabels.holdings;

/**
 * An exact decimal in plain notation, such as "0.00000012". It is text, not an object, so that the cache keeps an
 * unchanged record as the same object, and its row isn't re-rendered.
 */
type DecimalText = string;

/** A coin or token that the account holds. Unknown values are `undefined`, never 0. */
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
  /** The user added the token or its network. */
  isCustom?: boolean;
  source?: string;
  /** Without decimals, amounts can't be read: such a token can't be sent or added. */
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

interface TokenExchange {
  name?: string;
  usdPrice?: DecimalText;
  /** Of one token, in the display currency. */
  price?: DecimalText;
  /** The value of all that the account holds, in the display currency. */
  balance?: DecimalText;
  /** In per cent. */
  changePercentage24h?: number;
}

const text = dispensable(z.string());
const number = dispensable(z.number());

/**
 * A token's price in the server's format. The server also sends a block number with each price. It is left out: no
 * screen shows it, and every row would be re-rendered with each block.
 */
export const $price = z.object({
  usd_price: dispensable(z.number().nonnegative()),
  exchange_name: text,
  change_percentage_24h: number,
});

/** The part of a token's price that doesn't depend on the display currency. */
export type TokenPrice = Omit<TokenExchange, 'price' | 'balance'>;

/** The server sends 0 for an unknown price. This becomes `undefined`. */
export const toPrice = (price: Partial<z.output<typeof $price>>): TokenPrice => ({
  name: price.exchange_name,
  usdPrice: price.usd_price ? new BigNumber(price.usd_price).toFixed() : undefined,
  changePercentage24h: price.change_percentage_24h,
});

const $balanceItem = $price.extend({
  chain_id: z.number(),
  token_address: $address,
  decimals: dispensable($decimals),
  standard: z.enum(['native', 'erc20']),
  name: dispensable($name),
  symbol: dispensable($name),
  logo_url: text,
  // A `uint256` has at most 78 digits.
  raw_balance: dispensable(z.string().regex(/^\d{0,78}$/)),
  is_custom: dispensable(z.boolean()),
  source: text,
});

type ServedItem = z.output<typeof $balanceItem>;

/** A balance in the server's format. Balances that are read from a chain use it, too. */
export type BalanceItem = Pick<ServedItem, 'chain_id' | 'token_address' | 'standard'> &
  Partial<ServedItem>;

/** Creates the record that all screens read. `inCurrency` adds the values in the display currency. */
export function toFungibleToken(item: BalanceItem, sigId: string): FungibleToken {
  const { chain_id: chainId, token_address: address } = item;
  const config = findNetwork(chainId);
  // Only the address decides, not the response: a contract must not pose as the native coin, which pays the fees.
  const isNative = address === NativeTokenAddress;
  const coin = isNative ? config?.nativeToken : undefined;
  const decimals = isNative ? COIN_DECIMALS : item.decimals;
  const rawBalance = item.raw_balance || undefined;
  return {
    sigId,
    chainId,
    chainConfigId: config && getChainConfigId(config),
    // The config of a custom network has no `isMainnet`. So the value of the built-in network with the same chain ID
    // comes first.
    isMainnet: getDefaultChainConfig(chainId)?.isMainnet ?? config?.isMainnet,
    address,
    standard: isNative ? 'native' : 'erc20',
    isNative,
    isCustom: item.is_custom,
    source: item.source,
    decimals,
    name: item.name || coin?.name || unknown.token,
    symbol: (item.symbol || coin?.symbol || unknown.symbol).toUpperCase(),
    logoUrl: item.logo_url || coin?.logoUrl || '',
    rawBalance,
    balance:
      rawBalance === undefined || decimals === undefined
        ? undefined
        : new BigNumber(rawBalance).shiftedBy(-decimals).toFixed(),
    exchange: toPrice(item),
  };
}

/** Parses a token of the server's list. A token without decimals is invalid. */
export const $fungibleToken = $balanceItem.transform((item, context) => {
  const token = toFungibleToken(item, craftSigId(item.chain_id, item.token_address, context));
  if (token.decimals === undefined) context.addIssue('The token has no decimals');
  return token;
});
