const MAX_LENGTH = 16;

/** The amount after a digit or the point is typed: one point, no leading zeros, 16 characters. */
export function appendToAmount(amount: string, key: string): string {
  if (amount.length >= MAX_LENGTH) return amount;
  if (key === '.') return amount.includes('.') ? amount : `${amount}.`;
  return amount === '0' ? key : amount + key;
}

/** A PIN keeps its zeros. */
export const appendToPin = (pin: string, digit: string): string =>
  pin.length >= MAX_LENGTH ? pin : pin + digit;

export const deleteLast = (value: string): string => value.slice(0, -1);
