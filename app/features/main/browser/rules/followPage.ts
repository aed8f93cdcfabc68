import type { PageState } from 'app/platform/webView/types';

export interface FollowedPage extends PageState {
  /** Whether a page of this URL's origin is displayed. Web views report a URL as soon as it starts to load. */
  isThere: boolean;
}

const getOrigin = (page?: PageState) => URL.parse(page?.url ?? '')?.origin;

/** Adds `isThere` to the state that a web view reports. `last` is the state before. */
export function followPage<Told extends PageState>(last: FollowedPage | undefined, told: Told) {
  const isThere = !told.loading || (last?.isThere === true && getOrigin(last) === getOrigin(told));
  return { ...told, isThere };
}

/**
 * The changes to the stored state of a page that has posted its name. Such a page is displayed, even if it never
 * finishes loading.
 */
export const toNamedPage = (name: string) => ({ isThere: true, ...(name && { title: name }) });
