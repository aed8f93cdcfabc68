import { dateTime } from './dateTime';

export const DateTimeFormat = {
  DATE_TIME: 'YYYY-MM-DD HH:mm:ss',
  DATE: 'YYYY-MM-DD',
  TIME: 'HH:mm:ss',
  TIME_WITHOUT_SECOND: 'HH:mm',
  LOCAL_TIME: 'LT',
  STANDARD: 'MMM DD, YYYY [at] HH:mm',
  SHORT_DATE: 'MMM DD, YYYY',
  DAY_ONLY: 'DD',
  TIME_LEFT: 'DD HH:mm:ss',
  /** Not a pattern: a countdown chooses its own. */
  DURATION: 'duration',
} as const;

export type DateTimeFormat = (typeof DateTimeFormat)[keyof typeof DateTimeFormat];

export const TIME_FORMAT = {
  FULL: 'MMM D, YYYY [at] HH:mm',
  SHORT: 'MM/DD/YYYY',
} as const;

/** Writes a date, or milliseconds since the epoch, in the device's time zone. */
export function formatDateTime(
  date: Date | number,
  pattern: string = DateTimeFormat.STANDARD,
): string {
  const read = dateTime(date);
  return read.isValid() ? read.format(pattern) : FallbackString;
}
