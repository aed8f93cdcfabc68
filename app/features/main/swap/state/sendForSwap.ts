import { getCustomNetwork } from 'app/chains/providers/getProvider';
import { findHeldToken } from 'app/holdings/tokens/findHeldToken';
import { SWAP_WAITS_MS } from 'app/transactions/sending/outbox';
import { findNonce } from 'app/transactions/sending/renewNonce';
import { sendTransaction } from 'app/transactions/sending/sendTransaction';
import { type DexQuote, getCurrencyAddress, type SendForSwap } from 'kits/swap';
import { describeApproval, describeSwap } from '../rules/describeSwap';

/** What a swap sends goes the way of every payment. To be made when the user agrees. */
export function sendForSwap(quote: DexQuote): SendForSwap {
  const confirmedAt = Date.now();
  return async ({ to, data, value = 0n, gasLimit }, approval) => {
    const { chainId, account: from, tokenIn } = quote.params;
    // An approval may have taken minutes.
    if (getCustomNetwork(chainId)) throw new Error('Another network stands for the chain now');
    const request = {
      chainId,
      from,
      to,
      data,
      value: String(value),
      gasLimit: gasLimit?.toString(),
      nonce: await findNonce({ chainId, from }),
    };
    const soldLogo = findHeldToken(chainId, getCurrencyAddress(tokenIn))?.logoUrl;
    const known = approval
      ? describeApproval(approval, from, soldLogo)
      : describeSwap(quote, soldLogo);
    const { txHash } = await sendTransaction(request, {
      confirmedAt,
      waitsMs: SWAP_WAITS_MS,
      known,
    });
    return { hash: txHash, nonce: request.nonce };
  };
}
