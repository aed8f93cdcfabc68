import { getCustomNetwork } from 'app/chains/providers/getProvider';
import { findHeldToken } from 'app/holdings/tokens/findHeldToken';
import type { SentActivity } from 'app/transactions/activity/sentFromHere';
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

/** The last swap, if it failed. The next one of these tokens is another try of it: only one of them is mined. */
let failed: { pair: string; intent: object } | undefined;

const toPair = ({ chainId, account, tokenIn, tokenOut }: DexQuoteParams) =>
  [chainId, account, getCurrencyAddress(tokenIn), getCurrencyAddress(tokenOut)].join(' ');

/** What a swap sends goes the way of every payment. To be made when the user agrees. */
export function sendForSwap(quote: DexQuote): SendForSwap {
  const confirmedAt = Date.now();
  const pair = toPair(quote.params);
  return async ({ to, data, value = 0n, gasLimit }, approval) => {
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
      gasLimit: gasLimit?.toString(),
    };
    const sending = { confirmedAt, waitsMs: SWAP_WAITS_MS, known };
    const toSent = ({ txHash: hash, nonce }: SentActivity) => ({ hash, nonce });
    if (approval) return toSent(await sendTransaction(request, sending));
    const intent = failed?.pair === pair ? failed.intent : {};
    failed = undefined;
    try {
      return toSent(await sendTransaction(request, { ...sending, intent }));
    } catch (error) {
      if (error instanceof MaybeSentError) {
        throw new SwapError('NOT_CONFIRMED', 'It is not confirmed yet.', { cause: error });
      }
      failed = { pair, intent };
      throw error;
    }
  };
}
