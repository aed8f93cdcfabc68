/*
 * Replays keypad texts and button presses through the functions for an entered amount, and
 * compares the unit, the typed text and the exact token amount at the end. `enter` starts from 0
 * and hands each result to the next step, so the cases cover what is carried from one step to
 * another, such as a typed fiat sum.
 */
import {
  type EnteredAmount,
  putAmount,
  startAmount,
  switchUnit,
  typeAmount,
} from './enteredAmount';

const KEL = { decimals: 18, exchangePrice: '2' };
const USDF = { decimals: 6, exchangePrice: '3' };
const ETH = { decimals: 18, exchangePrice: '3000' };
const TICKET = { decimals: 0, exchangePrice: '2' };
/**
 * `toPrice` treats a missing price and a price of 0 alike, so switching stays in tokens for this
 * asset and the next.
 */
const UNPRICED = { decimals: 18 };
const WORTHLESS = { decimals: 18, exchangePrice: '0' };
const ONE_WEI = '0.000000000000000001';

/** Each step is the new text of the keypad, or a button. */
const enter = (asset: typeof UNPRICED, steps: string[]): EnteredAmount =>
  steps.reduce((amount, step) => {
    if (step === 'switch') return switchUnit(amount, asset);
    if (step === 'max') return putAmount(amount, '40.123456789', asset);
    return typeAmount(amount, step, asset);
  }, startAmount());

// Bought tokens are rounded down: 20 / 3 stops at 6.666666 with 6 decimals, and 5 / 2 at 2 with
// none. For 100 / 3000 the leading zero adds a ninth digit. Switching twice still shows 100
// because the sum is kept; 0.033333333 × 3000 would be 99.999999.
test.each([
  ['a number that ends with a decimal point', KEL, ['5.'], 'token', '5.', '5'],
  ['a number and deleting it', KEL, ['5', ''], 'token', '0', '0'],
  ['a fiat value and deleting it', KEL, ['switch', '5', ''], 'fiat', '0', '0'],
  [
    "a fiat value, rounded down to the token's decimals",
    USDF,
    ['switch', '20'],
    'fiat',
    '20',
    '6.666666',
  ],
  [
    'a fiat value, converted to a token amount with eight decimals',
    { decimals: 18, exchangePrice: '1.85' },
    ['switch', '1234.5', 'switch'],
    'token',
    '667.29729729',
    '667.29729729',
  ],
  [
    'a fiat value, converted to a token amount with eight significant digits',
    ETH,
    ['switch', '100'],
    'fiat',
    '100',
    '0.033333333',
  ],
  [
    'a fiat value and switching the unit twice',
    ETH,
    ['switch', '100', 'switch', 'switch'],
    'fiat',
    '100',
    '0.033333333',
  ],
  ['a fiat value for a token without decimals', TICKET, ['switch', '5'], 'fiat', '5', '2'],
  [
    'a token amount, converted to a fiat value with six decimals',
    KEL,
    ['0.1234567', 'switch'],
    'fiat',
    '0.246913',
    '0.1234567',
  ],
  [
    'a token amount and switching the unit twice',
    KEL,
    [ONE_WEI, 'switch', 'switch'],
    'token',
    ONE_WEI,
    ONE_WEI,
  ],
  [
    'one wei, whose fiat value is not 0',
    KEL,
    [ONE_WEI, 'switch'],
    'fiat',
    '0.000000000000000002',
    ONE_WEI,
  ],
  [
    'a token amount, converted to a currency without decimals',
    { decimals: 18, exchangePrice: '46990', currency: 'vnd' },
    ['1.23456', 'switch'],
    'fiat',
    '58012',
    '1.23456',
  ],
  ['the maximum as a fiat value', KEL, ['switch', 'max'], 'fiat', '80.246914', '40.123456789'],
  [
    'an amount of a token without a price, which has no fiat value',
    UNPRICED,
    ['5', 'switch'],
    'token',
    '5',
    '5',
  ],
  [
    'an amount of a token with the price 0, which has no fiat value',
    WORTHLESS,
    ['5', 'switch'],
    'token',
    '5',
    '5',
  ],
])('the amount after entering %s', (_why, asset, steps, unit, typed, token) => {
  // `toMatchObject` leaves out `sum`, which some of these amounts also hold.
  expect(enter(asset, steps)).toMatchObject({ unit, typed, token });
});

// `BigNumber` itself would read '0x10' as 16 and accept '-1' and 'Infinity'; the pattern for plain
// decimals turns them away first.
test.each([
  [undefined, '0', '0'],
  ['1.0', '1.0', '1'],
  ['abc', '0', '0'],
  ['1,5', '0', '0'],
  ['-1', '0', '0'],
  ['0x10', '0', '0'],
  ['Infinity', '0', '0'],
])('starts with %s as %s', (text, typed, token) => {
  expect(startAmount(text)).toEqual({ unit: 'token', typed, token });
});
