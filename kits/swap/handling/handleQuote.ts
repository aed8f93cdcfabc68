import type { Signer } from 'ethers';
import type { ChainProvider } from 'kits/chains';
import { timeSince } from '../../timeSince';
import type { ProtocolRegistry } from '../protocols/Protocol';
import { VALID_S } from '../protocols/writeSwap';
import { SwapError } from '../SwapError';
import type { DexHandleQuoteEvent, DexQuote, SendForSwap } from '../types';
import { allow, readAllowance } from './allow';
import { estimateGas } from './estimateGas';
import { explainFailure } from './explainFailure';
import { readOutcome } from './readOutcome';
import { simulateSwap } from './simulateSwap';
import { waitForReceipt } from './waitForReceipt';

interface Handling {
  provider: ChainProvider;
  signer: Signer;
  send: SendForSwap;
  protocols: ProtocolRegistry;
  verify: () => Promise<unknown>;
  emit: (event: DexHandleQuoteEvent) => void;
}

/** Makes the swap, and resolves once it is mined. On failure, it emits a "Failed" event before it rejects. */
export async function handleQuote(quote: DexQuote, handling: Handling): Promise<void> {
  try {
    await swap(quote, handling);
  } catch (error) {
    const reason = explainFailure(error);
    handling.emit({ state: 'Failed', error: reason });
    throw reason;
  }
}

async function swap(
  quote: DexQuote,
  { provider, protocols, send, emit, verify, ...handling }: Handling,
) {
  const start = Date.now();
  const signer = handling.signer.connect(provider);
  const from = await signer.getAddress();
  if (from.toLowerCase() !== quote.params.account.toLowerCase()) throw new SwapError('WRONG_QUOTE');
  await verify();
  const protocol = protocols[quote.way.protocol];
  const written = await protocol.writeSwap(quote);
  const allowed = await readAllowance(quote.maximumAmountIn, written, from, provider);
  await simulateSwap(quote, { ...written, allowed }, provider);
  const signing = { provider, signer, send, emit };
  const permit = await allow(quote.maximumAmountIn, { ...written, allowed }, signing);
  const { transaction } = permit ? await protocol.writeSwap(quote, permit) : written;

  emit({ state: 'SigningTransaction' });
  // The estimate fails if the swap would, so that nothing is sent. The gas limit below is higher, because the swap may
  // need a little more gas by the time it is mined.
  const gas = await estimateGas({ ...transaction, from }, provider);
  // The price is too old if the phone has slept since the user agreed, or if the chain didn't respond for long.
  if (timeSince(start) > (VALID_S * 1000) / 2) throw new SwapError('TOO_LATE');
  const { hash } = await send({ ...transaction, gas, gasLimit: (gas * 13n) / 10n });

  const { tokenIn: amountIn, tokenOut: amountOut } = quote.amounts;
  emit({ state: 'WaitingForReceipt', data: { amountIn, amountOut } });
  const receipt = await waitForReceipt(provider, hash);
  if (!receipt?.status) throw new SwapError(receipt ? 'REVERTED' : 'NOT_CONFIRMED');
  emit({ state: 'Success', data: readOutcome(quote, receipt) });
}
