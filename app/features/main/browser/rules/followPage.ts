import type { PageState } from 'app/platform/webView/types';

export interface FollowedPage extends PageState {
  /** Whether the page at this address is the one that shows: web views name an address as soon as it is asked for. */
  isThere: boolean;
}

const getOrigin = (page?: PageState) => URL.parse(page?.url ?? '')?.origin;

/** What is known of a page after the web view's next word. */
export function followPage<Told extends PageState>(last: FollowedPage | undefined, told: Told) {
  const isThere = !told.loading || (last?.isThere === true && getOrigin(last) === getOrigin(told));
  return { ...told, isThere };
}

/** What else is known once a page has said what it is called. It is there then, and may never end loading. */
export const toNamedPage = (name: string) => ({ isThere: true, ...(name && { title: name }) });
