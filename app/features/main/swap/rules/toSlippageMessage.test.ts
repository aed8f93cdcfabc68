/*
 * Checks the slippage messages at and around the limits of 0.1, 1 and 30 per cent.
 */
import { toSlippageMessage } from './toSlippageMessage';

test.each([
  ['', 'error', ''],
  ['0.09', 'error', "Slippage can't be under 0.1%."],
  ['0.1', undefined, undefined],
  ['0.99', undefined, undefined],
  ['1', 'warning', 'You may receive up to 1% less tokens.'],
  ['30.00', 'warning', 'You may receive up to 30% less tokens.'],
  ['30.01', 'error', "Slippage can't be more than 30%."],
])('a slippage of "%s" per cent: %s, %s', (text, type, message) => {
  // A row without a type expects `undefined`, the result for an acceptable percentage.
  expect(toSlippageMessage(text)).toEqual(type && { type, text: message });
});
