/** What the pages hold. One repeats the end of the one before when something new came in between. */
export function listNews<Item extends { id: string }>(
  pages: readonly { items: readonly Item[] }[],
): Item[] {
  const items = pages.flatMap(page => page.items);
  return [...new Map(items.map(item => [item.id, item])).values()];
}
