import appLabels from 'app/design-system/labels/appLabels';
import type { Transmission } from 'app/transactions/transfer/Transmission';

/**
 * Why a payment can't be prepared. Only a recipient that is a contract refuses coins, some take none and others no
 * small amounts; tokens have reasons of their own. What contracts say themselves may be a trap.
 */
export function describeFailure(
  error: string | undefined,
  { standard }: Pick<Transmission, 'standard'>,
): string {
  const { wrongDecimals, ownAddress, unprepared, unserved, refused } = appLabels.requestErrors;
  const { unknownFee, refusedByRecipient, refusedByToken, refusedByCollection } =
    appLabels.enterAmount;
  if (error?.startsWith(refused)) {
    if (standard === 'native') return refusedByRecipient;
    return standard === 'erc20' ? refusedByToken : refusedByCollection;
  }
  const ownReasons = [wrongDecimals, ownAddress, unprepared, unserved];
  return ownReasons.find(reason => reason === error) ?? unknownFee;
}
