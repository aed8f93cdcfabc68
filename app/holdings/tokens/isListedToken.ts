import { BigNumber } from 'bignumber.js';
import type { FungibleToken } from './FungibleToken';

interface ListChoices {
  /** The `sigId`s of hidden tokens. */
  hiddenIds: readonly string[];
  hidesTinyAmounts: boolean;
}

/**
 * Whether the portfolio lists a token. A network's own coin is always there, since it pays the fees;
 * what the user added stays until they hide it, whatever it is worth.
 */
export function isListedToken(token: FungibleToken, choices: ListChoices): boolean {
  if (token.isNative) return true;
  if (choices.hiddenIds.includes(token.sigId)) return false;
  return token.isCustom || !choices.hidesTinyAmounts || !isTiny(token);
}

/** Measured in US dollars whatever the display currency. What can't be valued counts as tiny. */
function isTiny({ balance, exchange: { usdPrice } }: FungibleToken): boolean {
  if (balance === undefined || usdPrice === undefined) return true;
  return new BigNumber(balance).times(usdPrice).lt(MinimumExchangeAmount);
}
