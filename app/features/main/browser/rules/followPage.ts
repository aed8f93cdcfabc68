import type { PageState } from 'app/platform/webView/types';

export interface FollowedPage extends PageState {
  /** Whether the page at this address is the one that shows: web views name an address as soon as it is asked for. */
  isThere: boolean;
}

const getOrigin = (page?: PageState) => URL.parse(page?.url ?? '')?.origin;

/** What is known of a tab's page after the web view's next word. */
export function followPage<Told extends PageState>(last: FollowedPage | undefined, told: Told) {
  const isThere = !told.loading || (last?.isThere === true && getOrigin(last) === getOrigin(told));
  return { ...told, isThere };
}
