import { id, isError } from 'ethers';
import { ChainUnavailableError, UnservedError } from 'kits/chains';
import { getNodeError, toGethError } from 'kits/chains/nodeError';
import { LockedError } from 'kits/wallet';
import { SwapError } from '../SwapError';

/** As the contracts of several exchanges say it. */
const PRICE_REASONS =
  /too (little received|much requested)|return amount is not enough|(insufficient_output|excessive_input)_amount/i;
/** And as those that were written since say it. */
const PRICE_ERRORS = [
  'V2TooLittleReceived()',
  'V2TooMuchRequested()',
  'V3TooLittleReceived()',
  'V3TooMuchRequested()',
  'ReturnAmountIsNotEnough()',
  'ReturnAmountIsNotEnough(uint256,uint256)',
  'InsufficientReturnAmount()',
  'TooMuchSlippage(address,uint256,uint256)',
  'CumulativeSlippageTooHigh(uint256,uint256)',
].map(error => id(error).slice(0, 10));

/**
 * What the user is told. Only the engine's own texts: those of libraries and nodes may quote addresses, and the server
 * names the coin. Nothing for what nobody has expected.
 */
export function explainFailure(error: unknown): SwapError | undefined {
  if (error instanceof SwapError) return error;
  const explain = (...[code, message]: [SwapError['code'], string]) =>
    new SwapError(code, message, { cause: error });
  if (error instanceof UnservedError) {
    return explain('UNAVAILABLE', "The network's node can't do this. Nothing was swapped.");
  }
  if (error instanceof ChainUnavailableError) {
    return explain('UNAVAILABLE', 'The network gives no answer. Nothing was swapped.');
  }
  if (error instanceof LockedError) {
    return explain('LOCKED', 'The wallet was locked. Nothing was swapped.');
  }
  if (isError(error, 'INSUFFICIENT_FUNDS')) {
    return explain('NO_FUNDS', "The account can't pay the network fee.");
  }
  if (isError(error, 'CALL_EXCEPTION')) {
    const isPrice =
      PRICE_REASONS.test(error.reason ?? '') ||
      PRICE_ERRORS.includes(String(error.data).slice(0, 10));
    return isPrice
      ? explain('PRICE_MOVED', 'The price has moved further than you allow. Nothing was swapped.')
      : explain(
          'REFUSED',
          'The exchange refuses this swap. Try it once more, or another provider or amount.',
        );
  }
  const refusal = getNodeError(error);
  // This very swap may have taken a nonce that is gone.
  if (refusal && !isError(error, 'NONCE_EXPIRED')) {
    const isFeeTooLow = String(toGethError(refusal).message).includes('underpriced');
    const reason = isFeeTooLow ? ': its fee is too low' : '';
    return explain(
      'REFUSED',
      `The network refuses this transaction${reason}. Nothing was swapped.`,
    );
  }
  return undefined;
}
