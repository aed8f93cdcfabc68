/*
 * Turns a typed amount into an error message or none. Decimals are checked first, even while the
 * limits are unknown; the limits count only where somebody sells the currency.
 */
import appLabels from 'app/design-system/labels/appLabels';
import type { PurchaseLimits, SupportedFiat } from 'kits/onramp';

const label = appLabels.buyToken;

/** The error message for an amount of fiat money. `undefined` if the amount is fine. */
export function findPurchaseError(
  text: string,
  { precision, supportedProvider }: SupportedFiat,
  limits: PurchaseLimits | undefined,
): string | undefined {
  const decimals = text.split('.')[1]?.length ?? 0;
  if (decimals > precision) {
    return precision > 0 ? appLabels.formatString(label.tooPrecise, precision) : label.noDecimals;
  }
  if (!isForSale(limits) || supportedProvider.length === 0) return undefined;
  const { minPurchaseAmount: least, maxPurchaseAmount: most } = limits;
  if (!least) return undefined;
  const amount = Number(text);
  // -1 is no bound: no amount from 0 up is below it, but the maximum needs its own `most >= 0`
  // test.
  return amount < least || (most >= 0 && amount > most) ? label.invalid : undefined;
}

export const isForSale = (limits: PurchaseLimits | undefined): limits is PurchaseLimits =>
  limits !== undefined && limits.maxPurchaseAmount !== 0;
