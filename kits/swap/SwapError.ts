/** All messages for swaps that failed, or that aren't confirmed yet. */
const SENTENCES = {
  /**
   * The transaction would do something else than the quote says, or doesn't go to a contract. Also used for a quote of
   * another account.
   */
  WRONG_QUOTE: "This quote isn't reliable. Try another provider.",
  /** The decimals with which the form showed an amount differ from the token's own. */
  WRONG_DECIMALS: 'Wrong details for this token. Nothing was swapped.',
  NO_FUNDS: "The account can't pay the network fee.",
  /** The network fee is more than twice the one shown. */
  FEE_RISEN: 'The network fee has risen. Look at it again. Nothing was swapped.',
  /** The price may have moved, or the token keeps a part of each transfer. */
  WORSE_PRICE: 'The price fell below your limit. Try again, switch provider or raise slippage.',
  REFUSED: 'The swap was refused. Try again, or another provider or amount.',
  /** The approval was sent, and may still be mined. */
  NOT_APPROVED: "The approval isn't confirmed yet. Swap again once Activity shows it's done.",
  /** So much time has passed since the user agreed that the price may have changed. */
  TOO_LATE: 'Timed out. Nothing was swapped. Try again.',
  /** The wallet was locked before the swap was signed, for example while an approval was pending. */
  LOCKED: 'The wallet was locked. Nothing was swapped.',
  UNAVAILABLE: "The network didn't respond. Nothing was swapped.",
  REVERTED: 'The price moved before the swap completed. You still have your tokens.',
  /** The swap was sent, and may still be mined. */
  NOT_CONFIRMED: 'Still not confirmed. Check Activity before swapping again.',
  /** An earlier try may have gone through, even if the chain refused it. This one hasn't. */
  MAYBE_SENT: 'Your first attempt may have gone through. Check Activity before swapping again.',
  UNKNOWN_ERROR: 'Something went wrong',
};

/** A swap that failed, or that isn't confirmed yet. The message is for the user. */
export class SwapError extends Error {
  readonly code: keyof typeof SENTENCES;

  constructor(code: keyof typeof SENTENCES, options?: ErrorOptions) {
    super(SENTENCES[code], options);
    this.code = code;
  }
}
