import appLabels from 'app/design-system/labels/appLabels';
import { dateTime } from 'app/design-system/time/dateTime';
import { DateTimeFormat } from 'app/design-system/time/formatDateTime';
import type { WebMetadata } from './siteRecords';

export interface VisitDay {
  title: string;
  data: WebMetadata[];
}

/** By the day of the last visit, here and now. Days and sites keep the order in which they come. */
export function groupByVisitDay(sites: readonly WebMetadata[], now = Date.now()): VisitDay[] {
  const days = new Map<string, WebMetadata[]>();
  for (const site of sites) {
    const visit = dateTime(site.latestVisitTime);
    const title = visit.isSame(now, 'day')
      ? appLabels.browserRecents.today
      : visit.format(DateTimeFormat.SHORT_DATE);
    const day = days.get(title);
    if (day) day.push(site);
    else days.set(title, [site]);
  }
  return Array.from(days, ([title, data]) => ({ title, data }));
}
