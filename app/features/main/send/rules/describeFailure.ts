import appLabels from 'app/design-system/labels/appLabels';
import type { RequestFailure } from 'app/transactions/requests/useCompleteRequest';
import type { Transmission } from 'app/transactions/transfer/Transmission';

/**
 * Explains why a payment can't be prepared. A native coin can only be refused by the recipient, which is then a
 * contract. A token is refused by its own contract, and an NFT also by a contract that can't receive NFTs. The
 * contract's message isn't shown, because it may be a scam.
 */
export function describeFailure(
  failure: RequestFailure | undefined,
  { standard }: Pick<Transmission, 'standard'>,
): string {
  const { unknownFee, refusedByRecipient, refusedByToken, refusedByCollection } =
    appLabels.enterAmount;
  if (!failure) return unknownFee;
  if (failure.kind !== 'refused') return appLabels.requestErrors[failure.kind];
  if (standard === 'native') return refusedByRecipient;
  return standard === 'erc20' ? refusedByToken : refusedByCollection;
}
