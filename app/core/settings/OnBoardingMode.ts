/** The two ways to set up a wallet. As in a TypeScript enum, the numbers also map to the names. */
export const OnBoardingMode = { CREATE: 0, IMPORT: 1, 0: 'CREATE', 1: 'IMPORT' } as const;

export type OnBoardingMode = 0 | 1;
