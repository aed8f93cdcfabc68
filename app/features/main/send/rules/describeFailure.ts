import appLabels from 'app/design-system/labels/appLabels';
import type { Transmission } from 'app/transactions/transfer/Transmission';

/**
 * Why a payment can't be prepared. Where the chain refuses a coin, the recipient is the likeliest reason; contracts
 * have reasons of their own. What they say themselves may be a trap.
 */
export function describeFailure(
  error: string | undefined,
  { standard }: Pick<Transmission, 'standard'>,
): string {
  const { wrongDecimals, ownAddress, unprepared, unserved, refused } = appLabels.requestErrors;
  const { unknownFee, refusedByToken, refusedByCollection } = appLabels.enterAmount;
  if (standard !== 'native' && error?.startsWith(refused)) {
    return standard === 'erc20' ? refusedByToken : refusedByCollection;
  }
  const ownReasons = [wrongDecimals, ownAddress, unprepared, unserved];
  return ownReasons.find(reason => reason === error) ?? unknownFee;
}
