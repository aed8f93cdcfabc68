import appLabels from 'app/design-system/labels/appLabels';

/** Why a payment can't be prepared. Where no fee is told, the recipient is the likeliest reason. */
export function describeFailure(error: string | undefined): string {
  const { wrongDecimals } = appLabels.requestErrors;
  return error === wrongDecimals ? wrongDecimals : appLabels.enterAmount.unknownFee;
}
