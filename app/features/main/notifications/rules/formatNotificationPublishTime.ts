import appLabels from 'app/design-system/labels/appLabels';
import { dateTime } from 'app/design-system/time/dateTime';

/** Names the day of a time, in milliseconds, as the device's clock has it. */
export function formatNotificationPublishTime(time: number): string {
  const day = dateTime(time);
  if (day.isToday()) return appLabels.notifications.today;
  if (day.isYesterday()) return appLabels.notifications.yesterday;
  return day.format('ddd DD MMM, YYYY');
}
