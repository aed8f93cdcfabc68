import dayjs from 'dayjs';

/** Names the day of a time, in milliseconds, as the device's clock has it. */
export function formatNotificationPublishTime(time: number): string {
  const day = dayjs(time);
  const today = dayjs();
  if (day.isSame(today, 'day')) return 'Today';
  if (day.isSame(today.subtract(1, 'day'), 'day')) return 'Yesterday';
  return day.format('ddd DD MMM, YYYY');
}
