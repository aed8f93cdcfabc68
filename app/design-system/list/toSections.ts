export interface Section<Item> {
  title: string;
  data: Item[];
}

/** Groups a list by title. Titles and items keep their order. */
export function toSections<Item>(
  items: readonly Item[],
  toTitle: (item: Item) => string,
): Section<Item>[] {
  const sections = new Map<string, Item[]>();
  for (const item of items) {
    const title = toTitle(item);
    const data = sections.get(title);
    if (data) data.push(item);
    else sections.set(title, [item]);
  }
  return Array.from(sections, ([title, data]) => ({ title, data }));
}
