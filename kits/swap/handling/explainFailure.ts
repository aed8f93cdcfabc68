import { id, isError } from 'ethers';
import { ChainUnavailableError } from 'kits/chains';
import { getNodeError } from 'kits/chains/nodeError';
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

/** What the user is told. The texts of libraries and nodes may quote addresses. */
export const explainFailure = (error: unknown): SwapError =>
  error instanceof SwapError ? error : new SwapError(toCode(error), { cause: error });

function toCode(error: unknown): SwapError['code'] {
  if (error instanceof ChainUnavailableError) return 'UNAVAILABLE';
  if (error instanceof LockedError) return 'LOCKED';
  if (isError(error, 'INSUFFICIENT_FUNDS')) return 'NO_FUNDS';
  if (isError(error, 'CALL_EXCEPTION')) {
    const isPrice =
      PRICE_REASONS.test(error.reason ?? '') ||
      PRICE_ERRORS.includes(String(error.data).slice(0, 10));
    return isPrice ? 'WORSE_PRICE' : 'REFUSED';
  }
  // This very swap may have taken a nonce that is gone.
  return getNodeError(error) && !isError(error, 'NONCE_EXPIRED') ? 'REFUSED' : 'UNKNOWN_ERROR';
}
