/** All that a user can be told of a swap that didn't come about. */
const SENTENCES = {
  /** Also of one that is for another account, or goes nowhere. */
  WRONG_QUOTE: "This quote isn't reliable. Try another provider.",
  /** One of the tokens counts otherwise than the amounts that were shown. */
  WRONG_DECIMALS: 'Wrong details for this token. Nothing was swapped.',
  NO_FUNDS: "The account can't pay the network fee.",
  /** The network takes far more than was shown. */
  FEE_RISEN: 'The network fee has risen. Look at it again. Nothing was swapped.',
  /** It may have moved, or a token keeps a part of whatever is moved. */
  WORSE_PRICE: 'The price fell below your limit. Try again, switch provider or raise slippage.',
  REFUSED: 'The swap was refused. Try again, or another provider or amount.',
  /** It was sent, and may still be mined. */
  NOT_APPROVED: "The approval isn't confirmed yet. Swap again once Activity shows it's done.",
  /** So much time has passed since it was agreed to that the price is another. */
  TOO_LATE: 'Timed out. Nothing was swapped. Try again.',
  /** The wallet locked while an approval was awaited. */
  LOCKED: 'The wallet was locked. Nothing was swapped.',
  UNAVAILABLE: "The network didn't respond. Nothing was swapped.",
  REVERTED: 'The price moved before the swap completed. You still have your tokens.',
  /** It was sent, and may still be mined. */
  NOT_CONFIRMED: 'Still not confirmed. Check Activity before swapping again.',
  /** The chain refused an earlier try, and may have it nevertheless. Nothing was sent now. */
  MAYBE_SENT: 'Your first attempt may have gone through. Check Activity before swapping again.',
  UNKNOWN_ERROR: 'Something went wrong',
};

/** A swap that didn't come about. Its message is for the user. */
export class SwapError extends Error {
  readonly code: keyof typeof SENTENCES;

  constructor(code: keyof typeof SENTENCES, options?: ErrorOptions) {
    super(SENTENCES[code], options);
    this.code = code;
  }
}
