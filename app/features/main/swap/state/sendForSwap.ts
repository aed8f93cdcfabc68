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
 * The idempotency keys of failed swaps and approvals, by account and pair of tokens. The next transaction for the same
 * pair is another try with the same key, so that only one of them is mined.
 */
const failed = new Map<string, object>();

const toPair = ({ chainId, account, tokenIn, tokenOut }: DexQuoteParams) =>
  [chainId, account, getCurrencyAddress(tokenIn), getCurrencyAddress(tokenOut)].join(' ');

/**
 * Sends a swap's transactions in the same way as payments. Call this when the user agrees, because the time limit
 * starts here. `getFees` rejects if this much gas costs more than the user agreed to.
 */
export function sendForSwap(quote: DexQuote, getFees: (gas: bigint) => Promise<Fees>): SendForSwap {
  const confirmedAt = Date.now();
  const pair = toPair(quote.params);
  return async ({ to, data, value = 0n, gas, gasLimit }, approval) => {
    const fees = await getFees(gas);
    const { chainId, account: from, tokenIn } = quote.params;
    // The user may have switched networks while an approval was pending.
    if (getCustomNetwork(chainId)) throw new Error('A custom network has replaced this chain');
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
      // The user is told that the first try may have gone through, and the form is cleared. So the next swap is a new
      // one, and gets a new key.
      if (error instanceof MaybeSentError) throw new SwapError('MAYBE_SENT', { cause: error });
      failed.set(pair, idempotencyKey);
      throw error;
    }
  };
}
