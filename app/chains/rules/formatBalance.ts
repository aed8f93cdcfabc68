import BigNumber from 'bignumber.js';

/** Reads an amount in the smallest unit as a number of whole tokens, for showing only. */
export function formatBalanceToExactValue(value: string | number, decimals: number): number {
  try {
    return new BigNumber(value).shiftedBy(-decimals).toNumber();
  } catch {
    return Number(value);
  }
}

export function parseNumber(value: string | number | BigNumber): number {
  if (typeof value === 'string') return Number.parseFloat(value);
  return typeof value === 'number' ? value : value.toNumber();
}
