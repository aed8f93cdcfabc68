import { Currencies, type CurrencyCode } from 'app/core/settings/currencies';

const NO_BREAK_SPACE = '\u00a0';

/** Puts a currency's sign where it belongs; one that has no sign here is named by its code. */
export function withCurrencySign(digits: string, currency: string): string {
  const code = currency.toLowerCase();
  if (!isKnown(code)) return `${currency.toUpperCase()}${NO_BREAK_SPACE}${digits}`;
  const { sign, position } = Currencies[code].symbol;
  return position === 'head' ? sign + digits : digits + NO_BREAK_SPACE + sign;
}

const isKnown = (code: string): code is CurrencyCode => Object.hasOwn(Currencies, code);
