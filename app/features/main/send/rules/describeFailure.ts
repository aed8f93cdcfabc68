import appLabels from 'app/design-system/labels/appLabels';
import type { Transmission } from 'app/transactions/transfer/Transmission';

/**
 * Why a payment can't be prepared. Where the chain refuses it, the recipient is the likeliest reason, but for tokens,
 * which have reasons of their own. What a token says itself may be a trap.
 */
export function describeFailure(
  error: string | undefined,
  { standard }: Pick<Transmission, 'standard'>,
): string {
  const { wrongDecimals, ownAddress, unprepared, unserved, refused } = appLabels.requestErrors;
  const { unknownFee, refusedByToken } = appLabels.enterAmount;
  if (standard === 'erc20' && error?.startsWith(refused)) return refusedByToken;
  const ownReasons = [wrongDecimals, ownAddress, unprepared, unserved];
  return ownReasons.find(reason => reason === error) ?? unknownFee;
}
