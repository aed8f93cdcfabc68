import { BigNumber } from 'bignumber.js';
import type { AmountUnit } from './AmountInput';

/** What is known of the asset that the amount is of. */
export interface AmountAsset {
  decimals: number;
  /** Of one token, in the display currency. */
  exchangePrice?: string;
}

/** An amount while it is typed. */
export interface EnteredAmount {
  unit: AmountUnit;
  /** What stands on the pad, in that unit. */
  typed: string;
  /** What will be sent, in whole tokens, to the last digit. */
  token: string;
}

const NOTHING = '0';
const FIAT_DIGITS = 6;

const toPrice = ({ exchangePrice }: AmountAsset) => new BigNumber(exchangePrice || Number.NaN);

export const startAmount = (token = NOTHING): EnteredAmount => ({
  unit: 'token',
  typed: token,
  token,
});

/** Without a price nobody can tell. */
export function toFiat(token: string, asset: AmountAsset): string | undefined {
  const fiat = toPrice(asset).times(token);
  return fiat.isFinite() ? fiat.dp(FIAT_DIGITS).toFixed() : undefined;
}

/** Takes the pad's new text. An amount in the display currency becomes as many tokens as it buys. */
export function typeAmount(amount: EnteredAmount, text: string, asset: AmountAsset): EnteredAmount {
  const typed = text || NOTHING;
  if (amount.unit === 'token') return { ...amount, typed, token: typed };
  const token = new BigNumber(typed).div(toPrice(asset)).dp(asset.decimals, BigNumber.ROUND_DOWN);
  return { ...amount, typed, token: token.isFinite() ? token.toFixed() : NOTHING };
}

/** Shows the same amount in the other unit; what is sent stays the same to the last digit. */
export function switchUnit(amount: EnteredAmount, asset: AmountAsset): EnteredAmount {
  const fiat = toFiat(amount.token, asset);
  return amount.unit === 'token' && fiat !== undefined
    ? { ...amount, unit: 'fiat', typed: fiat }
    : startAmount(amount.token);
}

/** Puts an amount of tokens in, shown in the unit that is typed in. */
export function putAmount(amount: EnteredAmount, token: string, asset: AmountAsset): EnteredAmount {
  const put = startAmount(token);
  return amount.unit === 'fiat' ? switchUnit(put, asset) : put;
}
