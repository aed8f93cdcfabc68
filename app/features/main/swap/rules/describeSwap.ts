/*
 * Builds activity records on the device from a swap's quote or from its approval. Both kinds
 * describe their token through `toAsset`, so the address, standard and decimals are derived in one
 * place.
 */
import appLabels from 'app/design-system/labels/appLabels';
import type { TxToken } from 'app/transactions/activity/ActivityRecord';
import type { KnownActivity } from 'app/transactions/activity/toSentActivity';
import { type Approval, type CurrencyAmount, type DexQuote, getCurrencyAddress } from 'kits/swap';

const label = appLabels.activity;

/** The activity record of a swap, until the server lists the swap. */
export function describeSwap({ amounts, tokenOut }: DexQuote, soldLogo?: string): KnownActivity {
  // The sold token goes out and the bought one comes in. The same array serves as transfers and as
  // balance differences, so changing it in place would alter both.
  const moved = [
    toMove(amounts.tokenIn, 'out', soldLogo),
    toMove(amounts.tokenOut, 'in', tokenOut.logoUri),
  ];
  return {
    txKind: 'swap',
    decodedLabel: label.kinds.swap,
    tokenTransfers: moved,
    balanceDiffs: moved,
  };
}

/** The activity record of an approval that precedes a swap. */
export const describeApproval = (
  { amount, spender }: Approval,
  owner: string,
  logo?: string,
): KnownActivity => ({
  txKind: 'approve',
  decodedLabel: label.approval,
  contractApprovals: [
    { ...toAsset(amount), logo, owner, spender, rawAmount: String(amount.quotient) },
  ],
});

const toAsset = ({ currency }: CurrencyAmount) => ({
  tokenAddress: getCurrencyAddress(currency),
  tokenStandard: currency.isNative ? ('native' as const) : ('erc20' as const),
  name: currency.name,
  symbol: currency.symbol,
  decimals: currency.decimals,
});

/**
 * With 6 decimals, a quotient of 1500000 gives the `rawValue` "1500000" and the `value` "1.5".
 */
const toMove = (amount: CurrencyAmount, direction: 'in' | 'out', logo?: string): TxToken => ({
  ...toAsset(amount),
  from: undefined,
  to: undefined,
  tokenId: undefined,
  logo,
  rawValue: String(amount.quotient),
  value: amount.toExact(),
  direction,
});
