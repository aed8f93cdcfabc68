/*
 * Serves a fixed feed of made-up stories, as a paged list and one by one. The items are built
 * once, when the module loads; `tell` adds what depends on the request, namely the icon's origin
 * and a time relative to now. An item's position decides its age and which kind of content it
 * shows.
 */
import { json, Refusal } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';

const HOUR = 3_600;
const COUNT = 100;

const STORIES = [
  'Seven birds a day',
  'Keep your phrase on paper',
  'The garden opens',
  'What a network fee pays for',
];

/** Many kinds of Markdown, and scripts that must not run. */
const ODD_TEXT = (origin: string) => `# All at once

A <u>marked</u> word, *another one*, a **strong** one and \`code\`. <img src=x onerror="alert(1)">

![A bird](${origin}/images/news/bird.png)
[![A bird that leads on](${origin}/images/news/bird-2.png)](${origin}/pages/news)

3. First [our page](${origin}/pages/news)
4. Then [nothing](javascript:alert(1))
   - within it

> Somebody has said so.

---

${Array.from({ length: 12 }, (_, index) => `Paragraph ${index + 1} of a long story. `.repeat(6)).join('\n\n')}`;

/** Newest first. */
const ITEMS = Array.from({ length: COUNT }, (_, index) => {
  // Titles repeat every four items, and IDs count down: index 0 is `news-100`, index 99 is
  // `news-1`.
  const title = STORIES[index % STORIES.length] ?? '';
  return { id: `news-${COUNT - index}`, title, description: `${title}, told in one minute.` };
});

/** The news feed, the same for every address. */
export const newsRoutes: Routes = {
  'GET /manager/v3/public/notifications/news/users/:address': ({ query, origin }) => {
    // Pages count from 1. With p=2 and ps=10 the slice is 10 to 20, so `news-90` to `news-81`. A
    // page past the end is empty, but `total` stays 100.
    const page = Number(query.get('p') ?? 1);
    const size = Number(query.get('ps') ?? 10);
    const items = ITEMS.map((item, index) => tell(item, index, origin));
    return json({
      data: {
        items: items.slice((page - 1) * size, page * size),
        paging: { total: items.length, page, size },
      },
    });
  },

  'GET /manager/v3/public/notifications/news/:id': ({ origin }, { id }) => {
    // An unknown ID gives -1, and `ITEMS[-1]` is undefined, which leads to the 404.
    const index = ITEMS.findIndex(item => item.id === id);
    const item = ITEMS[index];
    if (!item) throw new Refusal(404, `No news ${id}`);
    const plain = `## ${item.title}\n\n${item.description} **Read it** on [our page](${origin}/pages/news).`;
    return json({
      data: {
        ...tell(item, index, origin),
        // The third item's text isn't URL-encoded.
        content:
          index === 2
            ? '100 % as it came'
            : encodeURIComponent(index === 1 ? ODD_TEXT(origin) : plain),
        primary_btn: { label: 'Read more', callback_url: `${origin}/pages/news` },
        secondary_btn:
          index === 1 ? { label: 'My tokens', callback_url: 'ravuvedazavar://portfolio' } : null,
      },
    });
  },
};

function tell(item: (typeof ITEMS)[number], index: number, origin: string) {
  // In seconds, not milliseconds. Index 0 is 1 hour old, index 2 is 15 hours old, whenever one
  // asks.
  const now = Math.floor(Date.now() / 1_000);
  return {
    ...item,
    icon_url: `${origin}/images/news/${item.id}.png`,
    trigger_time_utc: now - (1 + index * 7) * HOUR,
  };
}
