/** The two ways into wallet set-up. A number gives its name too. */
export const OnBoardingMode = { CREATE: 0, IMPORT: 1, 0: 'CREATE', 1: 'IMPORT' } as const;

export type OnBoardingMode = 0 | 1;
