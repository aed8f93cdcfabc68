import appLabels from 'app/design-system/labels/appLabels';

/** Why a payment can't be prepared. Where the chain refuses it, the recipient is the likeliest reason. */
export function describeFailure(error: string | undefined): string {
  const { wrongDecimals, unprepared } = appLabels.requestErrors;
  const isOwnReason = error === wrongDecimals || error === unprepared;
  return isOwnReason ? error : appLabels.enterAmount.unknownFee;
}
