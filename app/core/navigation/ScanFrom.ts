/** The screen that opened the scanner. */
export const ScanFrom = { RECIPIENT: 0, PORFOLIO: 1 } as const;
export type ScanFrom = (typeof ScanFrom)[keyof typeof ScanFrom];
