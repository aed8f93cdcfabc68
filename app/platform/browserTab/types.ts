import type { WebBrowserOpenOptions } from 'expo-web-browser';

/** How phones show a page. Without any it has no title, and bars in the system's colours that go as it scrolls. */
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
  /** Starts that browser behind the scenes, where the system can, so that it opens at once later. */
  warmUp(): Promise<void>;
  /** Shows a web page over the app, in the system's own browser. */
  open(url: string, look?: PageLook): Promise<void>;
  /**
   * Shows a page that ends with a link into the app beginning with `returnLink`, which comes in like any
   * other link. Resolves once the page is gone.
   */
  signIn(url: string, returnLink: string): Promise<void>;
  /** Takes that page away, when its link has come another way. */
  endSignIn(): void;
}
