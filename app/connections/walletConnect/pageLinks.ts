import { randomUUID } from 'app/platform/random/randomUUID';
import { ConnectMethod } from 'kits/dapp';

/** The origins of pages, by the words that their links carry. */
const pages = new Map<string, string>();

/** Marks a page's link to a dApp before the system gets it, which may bring it back to this app. */
export function markPageLink(link: URL, page: string): string {
  const marked = new URL(link);
  // Nobody else can guess it: other apps send links too.
  const word = randomUUID();
  pages.set(word, page);
  marked.searchParams.set('method', ConnectMethod.INJECTED);
  marked.searchParams.set('page', word);
  return marked.href;
}

/** Reads the marks of a link, and gives it as the page wrote it. */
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
