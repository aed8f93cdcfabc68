/** A swap that didn't come about, for a reason that its user can be told. */
export class SwapError extends Error {
  readonly code: SwapErrorCode;

  constructor(code: SwapErrorCode, message: string, options?: ErrorOptions) {
    super(message, options);
    this.code = code;
  }
}

type SwapErrorCode =
  /** Nobody offers to swap these tokens, or this much of them. */
  | 'ROUTE_NOT_FOUND'
  | 'NO_QUOTES'
  /** A quote that doesn't do what it says. */
  | 'WRONG_QUOTE'
  /** One of the tokens counts otherwise than the amounts that were shown. */
  | 'WRONG_DECIMALS'
  | 'NO_FUNDS'
  /** The network takes far more than was shown. */
  | 'FEE_RISEN'
  | 'NO_FEE'
  | 'PRICE_MOVED'
  | 'REFUSED'
  | 'NOT_APPROVED'
  /** So much time has passed since it was agreed to that the price is another. */
  | 'TOO_LATE'
  /** The wallet locked while an approval was awaited. */
  | 'LOCKED'
  /** It was sent, and may still be mined. */
  | 'NOT_CONFIRMED'
  | 'REVERTED'
  | 'REPLACED'
  | 'UNAVAILABLE';
