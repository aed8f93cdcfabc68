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

test.each([
  ['a number without its last digits yet', KEL, ['5.'], 'token', '5.', '5'],
  ['an emptied pad', KEL, ['5', ''], 'token', '0', '0'],
  ['an emptied pad in the other unit', KEL, ['switch', '5', ''], 'fiat', '0', '0'],
  ['no more than the money buys', USDF, ['switch', '20'], 'fiat', '20', '6.666666'],
  [
    'eight fraction digits of what money buys',
    { decimals: 18, exchangePrice: '1.85' },
    ['switch', '1234.5', 'switch'],
    'token',
    '667.29729729',
    '667.29729729',
  ],
  ['eight digits that count', ETH, ['switch', '100'], 'fiat', '100', '0.033333333'],
  [
    'the sum as it was typed',
    ETH,
    ['switch', '100', 'switch', 'switch'],
    'fiat',
    '100',
    '0.033333333',
  ],
  ['whole pieces only', TICKET, ['switch', '5'], 'fiat', '5', '2'],
  ['six digits, the amount in full', KEL, ['0.1234567', 'switch'], 'fiat', '0.246913', '0.1234567'],
  [
    'every digit after a look at the value',
    KEL,
    [ONE_WEI, 'switch', 'switch'],
    'token',
    ONE_WEI,
    ONE_WEI,
  ],
  [
    'no zero for what is worth something',
    KEL,
    [ONE_WEI, 'switch'],
    'fiat',
    '0.000000000000000002',
    ONE_WEI,
  ],
  [
    'no hundredths of đồng, but of the token',
    { decimals: 18, exchangePrice: '46990', currency: 'vnd' },
    ['1.23456', 'switch'],
    'fiat',
    '58012',
    '1.23456',
  ],
  ['the most, in the unit at hand', KEL, ['switch', 'max'], 'fiat', '80.246914', '40.123456789'],
  ['tokens only, without a price', UNPRICED, ['5', 'switch'], 'token', '5', '5'],
  ['tokens only, at a price of 0', WORTHLESS, ['5', 'switch'], 'token', '5', '5'],
])('an amount is entered: %s', (_why, asset, steps, unit, typed, token) => {
  expect(enter(asset, steps)).toMatchObject({ unit, typed, token });
});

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
