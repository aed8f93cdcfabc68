import appLabels from 'app/design-system/labels/appLabels';
import { type Section, toSections } from 'app/design-system/list/toSections';
import { dateTime } from 'app/design-system/time/dateTime';
import { DateTimeFormat } from 'app/design-system/time/formatDateTime';
import type { WebMetadata } from './siteRecords';

export type VisitDay = Section<WebMetadata>;

/** Groups sites by the day of their last visit, in the device's time zone. */
export const groupByVisitDay = (sites: readonly WebMetadata[], now = Date.now()): VisitDay[] =>
  toSections(sites, ({ latestVisitTime }) => {
    const visit = dateTime(latestVisitTime);
    return visit.isSame(now, 'day')
      ? appLabels.browserRecents.today
      : visit.format(DateTimeFormat.SHORT_DATE);
  });
