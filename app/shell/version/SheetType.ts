/** What the version sheet is for, as analytics name it. */
export const SheetType = { INTRO: 'introduction', FORCE_UPDATE: 'force_update' } as const;
export type SheetType = (typeof SheetType)[keyof typeof SheetType];
