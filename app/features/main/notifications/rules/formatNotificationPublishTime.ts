import appLabels from 'app/design-system/labels/appLabels';
import { dateTime } from 'app/design-system/time/dateTime';

/** The local day of a time in milliseconds, such as "Today" or "Fri 27 Feb, 2026". */
export function formatNotificationPublishTime(time: number): string {
  const day = dateTime(time);
  if (day.isToday()) return appLabels.notifications.today;
  if (day.isYesterday()) return appLabels.notifications.yesterday;
  return day.format('ddd DD MMM, YYYY');
}
