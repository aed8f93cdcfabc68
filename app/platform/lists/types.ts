export interface Lists {
  /** Lets lists draw what is scrolled into sight also while the app is busy. Call it before the first one. */
  drawWhileBusy(): void;
}
