import type { WebBrowserOpenOptions } from 'expo-web-browser';

/**
 * How phones show a page. By default it has no title, and its bars have the system's colours and collapse on scrolling.
 */
export type PageLook = Pick<
  WebBrowserOpenOptions,
  | 'showTitle'
  | 'dismissButtonStyle'
  | 'enableBarCollapsing'
  | 'toolbarColor'
  | 'secondaryToolbarColor'
  | 'controlsColor'
>;

export interface BrowserTab {
  /** Starts the system's browser in the background, where that is possible, so that `open` is faster later. */
  warmUp(): Promise<void>;
  /** Shows a web page over the app, in the system's own browser. */
  open(url: string, look?: PageLook): Promise<void>;
  /**
   * Shows a page that ends by opening a link into the app. The link begins with `returnLink`, and the app handles it
   * like any other link. Resolves once the page is closed.
   */
  signIn(url: string, returnLink: string): Promise<void>;
  /**
   * Closes the page of `signIn`. Call it when the return link arrives: the page doesn't close by itself if the link was
   * opened elsewhere, such as in an e-mail.
   */
  endSignIn(): void;
}
