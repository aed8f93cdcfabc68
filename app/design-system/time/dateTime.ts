import dayjs from 'dayjs';
import duration, { type Duration } from 'dayjs/plugin/duration';
import isToday from 'dayjs/plugin/isToday';
import isYesterday from 'dayjs/plugin/isYesterday';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import relativeTime from 'dayjs/plugin/relativeTime';
import { timeLeftHandler } from './durations';

dayjs.extend(duration);
dayjs.extend(isToday);
dayjs.extend(isYesterday);
dayjs.extend(localizedFormat);
dayjs.extend(relativeTime);

/** Day.js with the app's plugins. Use it for all dates: it reads and writes them in local time and English. */
export const dateTime = dayjs;

/** The largest whole unit of the time left, such as "2 days". `undefined` below one second. */
export function transformCountdownFormat(left: Duration): string | undefined {
  const largest = timeLeftHandler(left.asMilliseconds());
  if (!largest) return undefined;
  const { unit, value } = largest;
  return `${value} ${value === 1 ? unit.slice(0, -1) : unit}`;
}
