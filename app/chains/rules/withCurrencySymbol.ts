import { formatCompactPrice } from 'app/amounts/formatCompactPrice';

/** A price as text; nothing for a missing value or the number 0. */
export function withCurrencySymbol(
  currency: string,
  value: string | number | null | undefined,
  maximumFractionDigits = 6,
  minimumFractionDigits = 2,
): string {
  if (!value) return '';
  try {
    return formatCompactPrice(value, { currency, maximumFractionDigits, minimumFractionDigits })
      .value;
  } catch {
    return `${currency}${value}`;
  }
}
