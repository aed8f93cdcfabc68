/**
 * Milliseconds between a moment and now. A distance, since people and networks set clocks back: what waits
 * until so much time has passed would else wait for the old time to come again.
 */
export const timeSince = (moment: number): number => Math.abs(Date.now() - moment);
