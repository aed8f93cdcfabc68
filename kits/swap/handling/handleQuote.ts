import { isError, type Signer } from 'ethers';
import type { ChainProvider } from 'kits/chains';
import { timeSince } from '../../timeSince';
import { erc20 } from '../erc20';
import type { ProtocolRegistry } from '../protocols/Protocol';
import { VALID_S } from '../protocols/writeSwap';
import { readBalances } from '../readBalances';
import { SwapError } from '../SwapError';
import type { DexHandleQuoteEvent, DexQuote, SendForSwap } from '../types';
import { allow, readAllowance } from './allow';
import { estimateGas } from './estimateGas';
import { explainFailure } from './explainFailure';
import { readOutcome } from './readOutcome';
import { tryOut } from './tryOut';
import { waitForReceipt } from './waitForReceipt';

interface Handling {
  provider: ChainProvider;
  signer: Signer;
  send: SendForSwap;
  protocols: ProtocolRegistry;
  verify: () => Promise<unknown>;
  emit: (event: DexHandleQuoteEvent) => void;
}

/** Makes the swap, and waits until it is mined. Whatever fails is told in an event before this rejects. */
export async function handleQuote(quote: DexQuote, handling: Handling): Promise<void> {
  try {
    await swap(quote, handling);
  } catch (error) {
    const reason = (await explainRefusal(error, quote, handling)) ?? explainFailure(error);
    const { code, message } = reason ?? { code: 'UNKNOWN_ERROR', message: 'Something went wrong' };
    handling.emit({ state: 'Failed', error: { code, message } });
    throw reason ?? error;
  }
}

/** What is gone, paused or blocked no exchange can take: whoever tries the next one loses time. */
async function explainRefusal(
  cause: unknown,
  { params: { account: from, chainId, tokenIn }, amounts }: DexQuote,
  { provider }: Handling,
): Promise<SwapError | undefined> {
  if (tokenIn.isNative || !isError(cause, 'CALL_EXCEPTION')) return undefined;
  // The amount was agreed to beside an earlier balance.
  const [held] = await readBalances(provider, chainId, from, [tokenIn]).catch(() => []);
  if (held !== undefined && held < amounts.tokenIn.quotient) {
    const message = 'The account has less of the token by now. Nothing was swapped.';
    return new SwapError('NO_FUNDS', message, { cause });
  }
  const data = erc20.encodeFunctionData('transfer', [from, 1n]);
  const failure = await provider.call({ from, to: tokenIn.address, data }).catch(error => error);
  if (!isError(failure, 'CALL_EXCEPTION')) return undefined;
  const message = 'The token lets nothing leave this account at the moment. Nothing was swapped.';
  return new SwapError('REFUSED', message, { cause });
}

async function swap(
  quote: DexQuote,
  { provider, protocols, send, emit, verify, ...handling }: Handling,
) {
  const start = Date.now();
  const signer = handling.signer.connect(provider);
  const from = await signer.getAddress();
  if (from.toLowerCase() !== quote.params.account.toLowerCase()) {
    throw new SwapError('WRONG_QUOTE', 'The quote is for another account');
  }
  await verify();
  const protocol = protocols[quote.way.protocol];
  const written = await protocol.writeSwap(quote);
  const allowed = await readAllowance(quote.maximumAmountIn, written, from, provider);
  await tryOut(quote, { ...written, allowed }, provider);
  const signing = { provider, signer, send, emit };
  const permit = await allow(quote.maximumAmountIn, { ...written, allowed }, signing);
  const { transaction } = permit ? await protocol.writeSwap(quote, permit) : written;

  emit({ state: 'SigningTransaction' });
  // What would fail now isn't sent. Until it is mined, the same way may cost a little more.
  const gas = await estimateGas({ ...transaction, from }, provider);
  // A phone may have slept since its user agreed, and a silent chain is tried for a while.
  if (timeSince(start) > (VALID_S * 1000) / 2) {
    throw new SwapError('TOO_LATE', 'It has taken too long. Nothing was swapped.');
  }
  const { hash, nonce } = await send({ ...transaction, gas, gasLimit: (gas * 13n) / 10n });

  const { tokenIn: amountIn, tokenOut: amountOut } = quote.amounts;
  emit({ state: 'WaitingForReceipt', data: { amountIn, amountOut } });
  const receipt = await waitForReceipt(provider, hash);
  if (receipt?.status) {
    emit({ state: 'Success', data: readOutcome(quote, receipt) });
  } else if (receipt) {
    throw new SwapError(
      'REVERTED',
      'The price moved before the swap was mined. You still have your tokens.',
    );
  } else if (await provider.isReplaced({ hash, from, nonce })) {
    throw new SwapError(
      'REPLACED',
      'Another transaction has taken its place. Look at your activity before you swap again.',
    );
  } else {
    throw new SwapError('NOT_CONFIRMED', 'It is not confirmed yet.');
  }
}
