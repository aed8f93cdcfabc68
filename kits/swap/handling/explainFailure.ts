import { id, isError } from 'ethers';
import { ChainUnavailableError } from 'kits/chains';
import { getNodeError } from 'kits/chains/nodeError';
import { LockedError } from 'kits/wallet';
import { SwapError } from '../SwapError';

/** Revert reasons with which several exchanges refuse a price. */
const PRICE_REASONS =
  /too (little received|much requested)|return amount is not enough|(insufficient_output|excessive_input)_amount/i;
/** Custom errors with which newer exchanges refuse a price. */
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
 * Converts any failure to one with a message for the user. Messages of libraries and nodes may contain addresses, so
 * they aren't shown.
 */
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
  // If the nonce is already used, this very swap may have used it. So that isn't reported as refused.
  return getNodeError(error) && !isError(error, 'NONCE_EXPIRED') ? 'REFUSED' : 'UNKNOWN_ERROR';
}
