/** The screen that the scanner was opened from, to which it brings what it read. */
export const ScanFrom = { RECIPIENT: 0, PORFOLIO: 1 } as const;
export type ScanFrom = (typeof ScanFrom)[keyof typeof ScanFrom];
