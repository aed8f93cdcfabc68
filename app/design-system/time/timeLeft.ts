/*
 * Reduces a number of milliseconds to its largest whole unit, which `formatTimeLeft` then writes
 * as a short label. What is left over is dropped: 36 hours give "1 day".
 */
import { AN_HOUR, ONE_DAY, ONE_MINUTE, ONE_SECOND } from './durations';

export const TimeLeftUnit = {
  DAYS: 'days',
  HOURS: 'hours',
  MINUTES: 'minutes',
  SECONDS: 'seconds',
} as const;

export type TimeLeftUnit = (typeof TimeLeftUnit)[keyof typeof TimeLeftUnit];

/**
 * The order matters: with a shorter unit first, every longer duration would be counted in it.
 */
const lengths: [TimeLeftUnit, ms: number][] = [
  [TimeLeftUnit.DAYS, ONE_DAY],
  [TimeLeftUnit.HOURS, AN_HOUR],
  [TimeLeftUnit.MINUTES, ONE_MINUTE],
  [TimeLeftUnit.SECONDS, ONE_SECOND],
];

/** The largest unit that fits into a duration, and how often; null below one second. */
export function timeLeftHandler(ms: number): { unit: TimeLeftUnit; value: number } | null {
  const fitting = lengths.find(([, length]) => ms >= length);
  if (!fitting) return null;
  const [unit, length] = fitting;
  return { unit, value: Math.floor(ms / length) };
}

export function formatTimeLeft(ms: number): string {
  const left = timeLeftHandler(ms);
  // Reached below 1000 ms, including zero and negative times.
  if (!left) return 'Expired';
  if (left.unit !== TimeLeftUnit.DAYS) return `${left.value}${left.unit.charAt(0)}`;
  return left.value === 1 ? '1 day' : `${left.value} days`;
}
