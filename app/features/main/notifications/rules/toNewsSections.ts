import { formatNotificationPublishTime } from './formatNotificationPublishTime';

interface Section<Item> {
  title: string;
  data: Item[];
}

/** By day. Days and items stay in the order in which they come. */
export function toNewsSections<Item extends { triggerTimeUtc: number }>(
  items: readonly Item[],
): Section<Item>[] {
  const byDay = new Map<string, Section<Item>>();
  for (const item of items) {
    const title = formatNotificationPublishTime(item.triggerTimeUtc * 1000);
    const day = byDay.get(title) ?? { title, data: [] as Item[] };
    day.data.push(item);
    byDay.set(title, day);
  }
  return [...byDay.values()];
}
