const MAX_LENGTH = 16;

/**
 * Adds a typed digit or the point to an amount. An amount has one point, no leading zeros and at most 16 characters.
 */
export function appendToAmount(amount: string, key: string): string {
  if (amount.length >= MAX_LENGTH) return amount;
  if (key === '.') return amount.includes('.') ? amount : `${amount}.`;
  return amount === '0' ? key : amount + key;
}

/** Unlike an amount, a PIN keeps its leading zeros. */
export const appendToPin = (pin: string, digit: string): string =>
  pin.length >= MAX_LENGTH ? pin : pin + digit;

export const deleteLast = (value: string): string => value.slice(0, -1);

/** Positions in the text that is shown, which may have a currency sign before the value. */
export type Selection = { start: number; end: number };

/** The value after a key is pressed, and the caret's new position in the shown text. */
export function editAtSelection(
  value: string,
  key: string,
  selection: Selection,
  prefixLength: number,
): { value: string; caret: number } {
  const start = Math.max(selection.start - prefixLength, 0);
  const end = Math.max(selection.end - prefixLength, 0);
  const isDeleting = key === '←';
  const from = isDeleting && start === end ? Math.max(start - 1, 0) : start;
  const inserted = isDeleting ? '' : key;
  return {
    value: value.slice(0, from) + inserted + value.slice(end),
    caret: from + inserted.length + prefixLength,
  };
}
