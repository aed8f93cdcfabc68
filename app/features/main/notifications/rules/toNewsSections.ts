import { formatNotificationPublishTime } from './formatNotificationPublishTime';

interface Section<Item> {
  title: string;
  data: Item[];
}

/** What the pages hold. One repeats the end of the one before when something new came in between. */
export function listNews<Item extends { id: string }>(
  pages: readonly { items: readonly Item[] }[],
): Item[] {
  const items = pages.flatMap(page => page.items);
  return [...new Map(items.map(item => [item.id, item])).values()];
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
