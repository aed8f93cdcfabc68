export interface Cookies {
  /** Keeps cookies out of the wallet's own requests. Sites in the wallet's browser may have set some. */
  leaveOutOfRequests(): void;
}
