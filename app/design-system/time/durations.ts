/** In milliseconds. */
export const ONE_SECOND = 1000;
export const ONE_MINUTE = 60 * ONE_SECOND;
export const AN_HOUR = 60 * ONE_MINUTE;
export const ONE_DAY = 24 * AN_HOUR;
export const ONE_WEEK = 7 * ONE_DAY;
/**
 * A fixed length, not a calendar month: twelve of them are 360 days, five short of `ONE_YEAR`.
 */
export const ONE_MONTH = 30 * ONE_DAY;
export const ONE_YEAR = 365 * ONE_DAY;

export const TimeLeftUnit = {
  DAYS: 'days',
  HOURS: 'hours',
  MINUTES: 'minutes',
  SECONDS: 'seconds',
} as const;

export type TimeLeftUnit = (typeof TimeLeftUnit)[keyof typeof TimeLeftUnit];

/**
 * Must run from longest to shortest, because the search below takes the first entry that fits.
 */
const lengths: [TimeLeftUnit, ms: number][] = [
  [TimeLeftUnit.DAYS, ONE_DAY],
  [TimeLeftUnit.HOURS, AN_HOUR],
  [TimeLeftUnit.MINUTES, ONE_MINUTE],
  [TimeLeftUnit.SECONDS, ONE_SECOND],
];

/** The largest whole unit of a duration, such as `{ unit: 'minutes', value: 59 }`. `null` below one second. */
export function timeLeftHandler(ms: number): { unit: TimeLeftUnit; value: number } | null {
  // One ms below an hour fits minutes first: 3,599,999 / 60,000 rounds down to 59. Zero and
  // negative durations fit nothing.
  const fitting = lengths.find(([, length]) => ms >= length);
  if (!fitting) return null;
  const [unit, length] = fitting;
  return { unit, value: Math.floor(ms / length) };
}

export function formatTimeLeft(ms: number): string {
  const left = timeLeftHandler(ms);
  if (!left) return 'Expired';
  // Units below a day shrink to their first letter, so 90 minutes give "1h".
  if (left.unit !== TimeLeftUnit.DAYS) return `${left.value}${left.unit.charAt(0)}`;
  return left.value === 1 ? '1 day' : `${left.value} days`;
}
