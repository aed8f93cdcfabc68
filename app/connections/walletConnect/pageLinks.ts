import { randomUUID } from 'app/platform/random/randomUUID';
import { ConnectMethod } from 'kits/dapp';

/** The origins of pages, by the random tokens that their links carry. */
const pages = new Map<string, string>();

/**
 * Adds a token to a `wc:` link that was pressed on a page. The token stands for the page's origin. The system then
 * opens the link, maybe in this app again, where `readPageLink` finds the origin.
 */
export function markPageLink(link: URL, page: string): string {
  const marked = new URL(link);
  // Random, so that links of other apps can't pretend to come from a page.
  const word = randomUUID();
  pages.set(word, page);
  marked.searchParams.set('method', ConnectMethod.INJECTED);
  marked.searchParams.set('page', word);
  return marked.href;
}

/** Reads what `markPageLink` added to a link, and removes it from `uri`. */
export function readPageLink(marked: URL): { uri: string; method: ConnectMethod; page?: string } {
  const link = new URL(marked);
  const { searchParams } = link;
  const isFromPage = searchParams.get('method') === ConnectMethod.INJECTED;
  const page = pages.get(searchParams.get('page') ?? '');
  if (isFromPage) searchParams.delete('method');
  if (page) searchParams.delete('page');
  return {
    uri: link.href,
    method: isFromPage ? ConnectMethod.INJECTED : ConnectMethod.DEEP_LINK,
    page,
  };
}
