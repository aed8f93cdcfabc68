import { getCustomNetwork } from 'app/chains/providers/getProvider';
import { findHeldToken } from 'app/holdings/tokens/findHeldToken';
import { SWAP_WAITS_MS } from 'app/transactions/sending/outbox';
import { MaybeSentError, sendTransaction } from 'app/transactions/sending/queue';
import {
  type DexQuote,
  type DexQuoteParams,
  getCurrencyAddress,
  type SendForSwap,
  SwapError,
} from 'kits/swap';
import { describeApproval, describeSwap } from '../rules/describeSwap';
import type { Fees } from './readFees';

/**
 * Swaps and approvals that failed, by the swap's tokens. What is sent next for the same tokens is another try: only one
 * of them is mined.
 */
const failed = new Map<string, object>();

const toPair = ({ chainId, account, tokenIn, tokenOut }: DexQuoteParams) =>
  [chainId, account, getCurrencyAddress(tokenIn), getCurrencyAddress(tokenOut)].join(' ');

/**
 * What a swap sends goes the way of every payment. To be made when the user agrees. `getFees` rejects when that much gas
 * costs more than was agreed to.
 */
export function sendForSwap(quote: DexQuote, getFees: (gas: bigint) => Promise<Fees>): SendForSwap {
  const confirmedAt = Date.now();
  const pair = toPair(quote.params);
  return async ({ to, data, value = 0n, gas, gasLimit }, approval) => {
    const fees = await getFees(gas);
    const { chainId, account: from, tokenIn } = quote.params;
    // An approval may have taken minutes.
    if (getCustomNetwork(chainId)) throw new Error('Another network stands for the chain now');
    const soldLogo = findHeldToken(chainId, getCurrencyAddress(tokenIn))?.logoUrl;
    const known = approval
      ? describeApproval(approval, from, soldLogo)
      : describeSwap(quote, soldLogo);
    const request = {
      chainId,
      from,
      to,
      data,
      value: String(value),
      gasLimit: String(gasLimit),
      ...fees,
    };
    const idempotencyKey = failed.get(pair) ?? {};
    failed.delete(pair);
    try {
      const sending = { idempotencyKey, confirmedAt, waitsMs: SWAP_WAITS_MS, known };
      const { txHash: hash } = await sendTransaction(request, sending);
      return { hash };
    } catch (error) {
      // It is told, and the form is emptied: the next one is another swap.
      if (error instanceof MaybeSentError) throw new SwapError('MAYBE_SENT', { cause: error });
      failed.set(pair, idempotencyKey);
      throw error;
    }
  };
}
