/*
 * Looks up the query `q` among the listed sites and returns the title, query and results for the
 * search page.
 */
import type { SandboxRequest } from '../../http/answers.ts';
import { escapeMarkup } from '../pages.ts';
import { isNamed, SITES, toSiteUrl } from './sites.ts';

/** What the search page shows for a query. */
export function search({ query, origin }: SandboxRequest): Record<string, string> {
  const text = query.get('q') ?? '';
  // The query must occur in one piece: `exchange swap` finds Garden Exchange, across its title and
  // text, but `swap exchange` finds nothing. An empty query matches every site.
  const found = SITES.filter(site => isNamed(`${site.title} ${site.text}`, text));
  const results = found.map(site => {
    const url = toSiteUrl(origin, site.name);
    return `<p><a href="${url}">${site.title}</a><small>${url}</small>${site.text}</p>`;
  });
  return {
    PAGE_TITLE: escapeMarkup(text ? `${text} - Search` : 'Search'),
    PAGE_QUERY: escapeMarkup(text),
    PAGE_RESULTS: results.join('\n') || '<p>No site has these words.</p>',
  };
}
