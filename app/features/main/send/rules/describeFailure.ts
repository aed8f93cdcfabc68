import appLabels from 'app/design-system/labels/appLabels';

/** Why a payment can't be prepared. Where the chain refuses it, the recipient is the likeliest reason. */
export function describeFailure(error: string | undefined): string {
  const { wrongDecimals, ownAddress, unprepared, unserved } = appLabels.requestErrors;
  const ownReasons = [wrongDecimals, ownAddress, unprepared, unserved];
  return ownReasons.find(reason => reason === error) ?? appLabels.enterAmount.unknownFee;
}
