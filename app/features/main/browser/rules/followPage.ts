import type { PageState } from 'app/platform/webView/types';

export interface FollowedPage extends PageState {
  /** Whether a page of this URL's origin is displayed. Web views report a URL as soon as it starts to load. */
  isDisplayed: boolean;
}

const getOrigin = (page?: PageState) => URL.parse(page?.url ?? '')?.origin;

/** Adds `isDisplayed` to the state that a web view reports. `last` is the state before. */
export function followPage<Reported extends PageState>(
  last: FollowedPage | undefined,
  reported: Reported,
) {
  // If the last load has failed, the web view may still have the previous page. That page could make itself visible, and
  // mustn't appear under the failed page's host.
  const isStillDisplayed =
    last?.isDisplayed === true && !last.previousUrl && getOrigin(last) === getOrigin(reported);
  const isDisplayed = !reported.loading || isStillDisplayed;
  return { ...reported, isDisplayed };
}

/**
 * The changes to the stored state of a page that has posted its name. Such a page is displayed, even if it never
 * finishes loading.
 */
export const toNamedPage = (name: string) => ({ isDisplayed: true, ...(name && { title: name }) });
