/**
 * Milliseconds between a moment and now. Never negative: after a clock is set back, code that waits for an interval
 * would otherwise wait until the clock has caught up.
 */
export const timeSince = (moment: number): number => Math.abs(Date.now() - moment);
