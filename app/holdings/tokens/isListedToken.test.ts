/*
 * Checks the order in which `isListedToken` applies its rules: native coin first, then the hidden
 * IDs, then custom tokens, and the value in US dollars last. Tiny amounts are hidden in each case,
 * so a token of little value stays only if an earlier rule keeps it.
 */
import type { FungibleToken } from './FungibleToken';
import { isListedToken } from './isListedToken';

const coin = { isNative: true };
const own = { isCustom: true };
/**
 * 4 × 0.25 is exactly 1 and still listed, while 3.96 × 0.25 is 0.99 and is not.
 */
const worth = (balance: string | undefined, usdPrice: string | undefined) => ({
  balance,
  exchange: { usdPrice },
});

test.each([
  ['a native coin that is hidden and worth nothing', { ...coin, sigId: 'hidden' }, true],
  ['a custom token that is worth nothing', own, true],
  ['a custom token that is hidden', { ...own, sigId: 'hidden' }, false],
  ['a hidden token of great value', { sigId: 'hidden', ...worth('9', '9') }, false],
  ['a token worth one dollar', worth('4', '0.25'), true],
  ['a token worth slightly less than a dollar', worth('3.96', '0.25'), false],
  ['a token without a price', worth('1000', undefined), false],
  ['a token whose balance is unknown', worth(undefined, '1000'), false],
])('with tiny amounts hidden, whether the list shows %s', (_what, token, isListed) => {
  // The case is spread last, so its own `sigId` or `exchange` replaces these defaults.
  const tested = { sigId: 'a', exchange: {}, ...token } as FungibleToken;
  expect(isListedToken(tested, { hiddenIds: ['hidden'], hidesTinyAmounts: true })).toBe(isListed);
});
