/** The opacity of a touchable while it is held down. */
export const TOUCHABLE_OPACITY_ACTIVE_VALUE = 0.66;

/** How far a small pressable can be touched beyond its edges. */
export const DEFAULT_HIT_SLOP = { top: 10, right: 10, bottom: 10, left: 10 };
