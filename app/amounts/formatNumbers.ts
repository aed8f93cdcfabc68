import BigNumber from 'bignumber.js';
import { formatCompactPrice } from './formatCompactPrice';

/** Converts an amount from the smallest unit into whole tokens. Only for display: digits may get lost. */
export function formatBalanceToExactValue(value: string | number, decimals: number): number {
  try {
    return new BigNumber(value).shiftedBy(-decimals).toNumber();
  } catch {
    return Number(value);
  }
}

/** Groups the whole part of a typed amount, and leaves the rest as it was typed: "1234." becomes "1,234." */
export const groupTyped = (amount: string): string =>
  amount.replace(/^\d+/, whole => whole.replace(/\B(?=(\d{3})+$)/g, ','));

export function parseNumber(value: string | number | BigNumber): number {
  if (typeof value === 'string') return Number.parseFloat(value);
  return typeof value === 'number' ? value : value.toNumber();
}

/** A price such as "$1,234.50". Empty if the value is missing or the number 0. */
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

const TAKES_ES = /(s|sh|o|z|x|ch)$/;

export function pluralize(count: number | string, word = '', plural?: string): string {
  const number = Number(count);
  if (Number.isNaN(number) || number === 1) return word;
  if (plural) return plural;
  if (word.endsWith('y')) return `${word.slice(0, -1)}ies`;
  return TAKES_ES.test(word) ? `${word}es` : `${word}s`;
}
