import { BigNumber } from 'bignumber.js';
import type { AmountUnit } from './AmountInput';
import { isWrittenWhole } from './formatSignificant';
import { safeNumber } from './safeNumber';

/** What is known of the asset that the amount is of. */
interface AmountAsset {
  decimals: number;
  /** Of one token, in the display currency. */
  exchangePrice?: string;
  /** The display currency's code. */
  currency?: string;
}

/** An amount while it is typed. */
export interface EnteredAmount {
  unit: AmountUnit;
  /** What stands on the pad, in that unit. */
  typed: string;
  /** The same in whole tokens, to the last digit. This is what counts. */
  token: string;
  /** The sum of money that was typed for these tokens. Worked out anew, it would come out smaller. */
  sum?: string;
}

const NOTHING = '0';
const PLAIN_DECIMAL = /^\d+(\.\d*)?$/;
const FIAT_DIGITS = 6;
const BOUGHT_DIGITS = 8;

/** Nothing is sold for 0: such a price isn't known. */
function toPrice({ exchangePrice }: AmountAsset): BigNumber {
  const price = safeNumber(exchangePrice);
  return price.gt(0) ? price : new BigNumber(Number.NaN);
}

/** An amount in tokens. What isn't one counts as none. */
export function startAmount(text = NOTHING): EnteredAmount {
  const typed = PLAIN_DECIMAL.test(text) ? text : NOTHING;
  return { unit: 'token', typed, token: new BigNumber(typed).toFixed() };
}

/** Without a price nobody can tell. An amount that is worth something never reads as 0. */
function toFiat(token: string, asset: AmountAsset): string | undefined {
  const fiat = toPrice(asset).times(token);
  if (!fiat.isFinite()) return undefined;
  const leadingZeros = -(fiat.e ?? 0);
  const digits = isWrittenWhole(fiat, asset) ? 0 : Math.max(FIAT_DIGITS, leadingZeros);
  return fiat.dp(digits).toFixed();
}

/** What a sum of money buys, to eight fraction digits, or to the first eight that count. */
function toBought(sum: string, asset: AmountAsset): string {
  const token = new BigNumber(sum).div(toPrice(asset));
  if (!token.isFinite()) return NOTHING;
  const leadingZeros = Math.max(0, -1 - (token.e ?? 0));
  const digits = Math.min(asset.decimals, leadingZeros + BOUGHT_DIGITS);
  return token.dp(digits, BigNumber.ROUND_DOWN).toFixed();
}

/** What `AmountInput` shows: the unit that is typed in as it is typed, the other one worked out. */
export const toInputValues = (amount: EnteredAmount, asset: AmountAsset) => ({
  inputValueType: amount.unit,
  tokenValue: amount.unit === 'token' ? amount.typed : amount.token,
  fiatValue: amount.unit === 'fiat' ? amount.typed : toFiat(amount.token, asset),
});

/** Takes the pad's new text. An amount in the display currency becomes as many tokens as it buys. */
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

/** Puts an amount of tokens in, shown in the unit that is typed in. */
export function putAmount(amount: EnteredAmount, token: string, asset: AmountAsset): EnteredAmount {
  const put = startAmount(token);
  return amount.unit === 'fiat' ? switchUnit(put, asset) : put;
}
