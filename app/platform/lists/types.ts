export interface Lists {
  /**
   * Lets lists render the rows that are scrolled into view even while the app is busy. Call this before the first list
   * renders.
   */
  drawWhileBusy(): void;
}
