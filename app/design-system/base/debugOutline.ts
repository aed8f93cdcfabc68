const OUTLINE = { borderWidth: 1, borderColor: 'orange-2' } as const;

/** The theme properties that make a box visible while a screen is being laid out. */
export const debugOutline = (debug: boolean | undefined) => (debug ? OUTLINE : undefined);
