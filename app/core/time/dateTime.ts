import dayjs from 'dayjs';
import duration, { type Duration } from 'dayjs/plugin/duration';
import isToday from 'dayjs/plugin/isToday';
import isYesterday from 'dayjs/plugin/isYesterday';
import relativeTime from 'dayjs/plugin/relativeTime';

dayjs.extend(duration);
dayjs.extend(isToday);
dayjs.extend(isYesterday);
dayjs.extend(relativeTime);

/** Reads and writes every date of the app, in local time and English. */
export const dateTime = dayjs;

/** The largest whole unit of what is left, such as "2 days"; nothing under a second. */
export function transformCountdownFormat(left: Duration): string | undefined {
  const counts = {
    day: left.asDays(),
    hour: left.asHours(),
    minute: left.asMinutes(),
    second: left.asSeconds(),
  };
  const largest = Object.entries(counts).find(([, count]) => count >= 1);
  if (!largest) return undefined;
  const [unit, count] = [largest[0], Math.floor(largest[1])];
  return `${count} ${unit}${count === 1 ? '' : 's'}`;
}
