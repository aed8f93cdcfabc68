/**
 * Joins the pages without duplicates. If news arrives between two requests, a page repeats the end of the previous one.
 */
export function listNews<Item extends { id: string }>(
  pages: readonly { items: readonly Item[] }[],
): Item[] {
  const items = pages.flatMap(page => page.items);
  return [...new Map(items.map(item => [item.id, item])).values()];
}
