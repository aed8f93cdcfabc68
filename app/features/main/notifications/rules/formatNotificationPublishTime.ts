import { dateTime } from 'app/design-system/time/dateTime';

/** Names the day of a time, in milliseconds, as the device's clock has it. */
export function formatNotificationPublishTime(time: number): string {
  const day = dateTime(time);
  if (day.isToday()) return 'Today';
  if (day.isYesterday()) return 'Yesterday';
  return day.format('ddd DD MMM, YYYY');
}
