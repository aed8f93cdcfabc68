import { getCustomNetwork, getProvider } from 'app/chains/providers/getProvider';
import { findHeldToken } from 'app/holdings/tokens/findHeldToken';
import { isNonceTaken } from 'app/transactions/sending/handleRequestError';
import { findNonce } from 'app/transactions/sending/nonces';
import { SWAP_WAITS_MS } from 'app/transactions/sending/outbox';
import { sendTransaction } from 'app/transactions/sending/sendTransaction';
import {
  type DexQuote,
  type DexQuoteParams,
  getCurrencyAddress,
  type SendForSwap,
  SwapError,
} from 'kits/swap';
import { describeApproval, describeSwap } from '../rules/describeSwap';

/**
 * The last swap that was refused. Its chain may have it nevertheless, so the next one of these tokens takes its nonce:
 * only one of the two can be mined.
 */
let refused: { pair: string; nonce: number } | undefined;

const toPair = ({ chainId, account, tokenIn, tokenOut }: DexQuoteParams) =>
  [chainId, account, getCurrencyAddress(tokenIn), getCurrencyAddress(tokenOut)].join(' ');

/** What a swap sends goes the way of every payment. To be made when the user agrees. */
export function sendForSwap(quote: DexQuote): SendForSwap {
  const confirmedAt = Date.now();
  const pair = toPair(quote.params);
  return async ({ to, data, value = 0n, gasLimit }, approval) => {
    const { chainId, account: from, tokenIn } = quote.params;
    const before = !approval && refused?.pair === pair ? refused : undefined;
    const next = await findNonce({ chainId, from });
    const nonce = before ? Math.min(before.nonce, next) : next;
    // An approval may have taken minutes, and a silent chain seconds.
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
      nonce,
    };
    try {
      const sending = { confirmedAt, waitsMs: SWAP_WAITS_MS, known };
      const { txHash } = await sendTransaction(request, sending);
      if (refused?.pair === pair && refused.nonce === nonce) refused = undefined;
      return { hash: txHash, nonce };
    } catch (error) {
      if (approval) throw error;
      const isTaken = isNonceTaken(error);
      const provider = await getProvider({ chainId }).load();
      const mayHaveArrived = !isTaken && provider.hasSent({ from, nonce });
      refused = mayHaveArrived ? { pair, nonce } : undefined;
      // Most likely by the first try.
      if (before && isTaken) throw new SwapError('NOT_CONFIRMED', 'It is not confirmed yet.');
      throw error;
    }
  };
}
