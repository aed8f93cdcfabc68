import dayjs from 'dayjs';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import { DateTimeFormat } from './DateTimeFormat';

dayjs.extend(localizedFormat);

/** Writes a date, or milliseconds since the epoch, in the device's time zone. */
export function formatDateTime(
  date: Date | number,
  pattern: string = DateTimeFormat.STANDARD,
): string {
  const read = dayjs(date);
  return read.isValid() ? read.format(pattern) : FallbackString;
}
