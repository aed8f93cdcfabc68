/** The opacity of a touchable while it is held down. */
export const TOUCHABLE_OPACITY_ACTIVE_VALUE = 0.66;

/** Lets a pressable be touched that far beyond its edges. */
export const createHitSlop = (inset: number) => ({
  top: inset,
  right: inset,
  bottom: inset,
  left: inset,
});

/** How far a small pressable can be touched beyond its edges. */
export const DEFAULT_HIT_SLOP = createHitSlop(10);
