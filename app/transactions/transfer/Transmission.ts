import { $address, $decimals, optional } from 'app/core/api/fields';
import appLabels from 'app/design-system/labels/appLabels';
import { BigNumber } from 'bignumber.js';
import { z } from 'zod';

const { unknown } = appLabels.holdings;

const $text = optional(z.string());
const $decimalText = optional(
  z.union([z.string(), z.number(), z.instanceof(BigNumber)]).transform((value, context) => {
    const decimal = new BigNumber(value);
    if (!decimal.isFinite()) context.addIssue('This is no number');
    return decimal.toFixed();
  }),
);

/** The asset that the user sends or requests, wherever it was chosen. */
export const $transmission = z
  .object({
    chainId: z.number(),
    /** The contract of the token or NFT collection, or the zero address for the native coin. */
    address: $address,
    decimals: $decimals,
    standard: z.enum(['native', 'erc20', 'erc721', 'erc1155']),
    /** In the smallest unit. */
    rawBalance: $text,
    name: $text.transform(name => name || unknown.name),
    symbol: $text.transform(symbol => symbol || unknown.symbol),
    logoUrl: $text.transform(logoUrl => logoUrl || ''),
    /** The token ID of an NFT. */
    itemId: $text,
    /** In whole tokens, or the number of copies of an NFT. */
    balance: $decimalText,
    /** The price of one token, in the display currency. */
    exchangePrice: $decimalText,
  })
  .transform(asset => ({
    ...asset,
    isNative: asset.standard === 'native',
    isFungible: asset.standard === 'native' || asset.standard === 'erc20',
  }));

export type Transmission = z.output<typeof $transmission>;
