import { BigNumber } from 'bignumber.js';
import type { AmountUnit } from './AmountInput';
import { isWrittenWhole } from './formatSignificant';
import { safeNumber } from './safeNumber';

interface AmountAsset {
  decimals: number;
  /** The price of one token in the display currency. */
  exchangePrice?: string;
  /** The display currency's code. */
  currency?: string;
}

/** An amount that the user is typing, in tokens or in the display currency. */
export interface EnteredAmount {
  unit: AmountUnit;
  /** The text on the keypad, in this unit. */
  typed: string;
  /** The exact amount in whole tokens, whatever the unit. */
  token: string;
  /**
   * The fiat sum that was typed for these tokens. It is kept because the tokens are rounded down: a sum calculated from
   * them would be smaller.
   */
  sum?: string;
}

const NOTHING = '0';
const PLAIN_DECIMAL = /^\d+(\.\d*)?$/;
const FIAT_DIGITS = 6;
const BOUGHT_DIGITS = 8;

/** A price of 0 counts as unknown, and becomes NaN. */
function toPrice({ exchangePrice }: AmountAsset): BigNumber {
  const price = safeNumber(exchangePrice);
  return price.gt(0) ? price : new BigNumber(Number.NaN);
}

/** Starts with an amount in tokens. Invalid text counts as 0. */
export function startAmount(text = NOTHING): EnteredAmount {
  const typed = PLAIN_DECIMAL.test(text) ? text : NOTHING;
  return { unit: 'token', typed, token: new BigNumber(typed).toFixed() };
}

/** The value in the display currency, or `undefined` without a price. A positive value is never rounded to 0. */
function toFiat(token: string, asset: AmountAsset): string | undefined {
  const fiat = toPrice(asset).times(token);
  if (!fiat.isFinite()) return undefined;
  const leadingZeros = -(fiat.e ?? 0);
  const digits = isWrittenWhole(fiat, asset) ? 0 : Math.max(FIAT_DIGITS, leadingZeros);
  return fiat.dp(digits).toFixed();
}

/** The tokens that a fiat sum buys, rounded down to 8 fraction digits after any leading zeros. */
function toBought(sum: string, asset: AmountAsset): string {
  const token = new BigNumber(sum).div(toPrice(asset));
  if (!token.isFinite()) return NOTHING;
  const leadingZeros = Math.max(0, -1 - (token.e ?? 0));
  const digits = Math.min(asset.decimals, leadingZeros + BOUGHT_DIGITS);
  return token.dp(digits, BigNumber.ROUND_DOWN).toFixed();
}

/** The props of `AmountInput`: the typed text in its unit, and a calculated value in the other. */
export const toInputValues = (amount: EnteredAmount, asset: AmountAsset) => ({
  inputValueType: amount.unit,
  tokenValue: amount.unit === 'token' ? amount.typed : amount.token,
  fiatValue: amount.unit === 'fiat' ? amount.typed : toFiat(amount.token, asset),
});

/** Takes the keypad's new text. A fiat sum is converted into the tokens that it buys. */
export function typeAmount(amount: EnteredAmount, text: string, asset: AmountAsset): EnteredAmount {
  if (amount.unit === 'token') return startAmount(text);
  const { typed, token: sum } = startAmount(text);
  return { unit: 'fiat', typed, token: toBought(sum, asset) };
}

/** Shows the same amount in the other unit. */
export function switchUnit(amount: EnteredAmount, asset: AmountAsset): EnteredAmount {
  const { unit, typed, token, sum = toFiat(token, asset) } = amount;
  if (unit === 'fiat') return { ...startAmount(token), sum: typed };
  return sum === undefined ? startAmount(token) : { unit: 'fiat', typed: sum, token };
}

/** Enters an amount of tokens, and shows it in the unit that the user types in. */
export function putAmount(amount: EnteredAmount, token: string, asset: AmountAsset): EnteredAmount {
  const put = startAmount(token);
  return amount.unit === 'fiat' ? switchUnit(put, asset) : put;
}
