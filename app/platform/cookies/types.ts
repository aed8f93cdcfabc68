export interface Cookies {
  /** The wallet's own requests carry no cookies, whatever sites have left in the wallet's browser. */
  leaveOutOfRequests(): void;
}
