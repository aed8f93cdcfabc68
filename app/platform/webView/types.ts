import type { ReactElement, Ref } from 'react';

/** The state of a web view, as an address bar and its buttons show it. */
export interface PageState {
  url: string;
  title: string;
  loading: boolean;
  canGoBack: boolean;
  canGoForward: boolean;
  /** After a failed load, the URL of the previous page, if the web view still has that page. */
  previousUrl?: string;
}

/** A message that the shown page has posted to the app. */
export interface PageMessage {
  /** The page's URL. A page can't fake its origin. At the start of a load, Android reports only the origin. */
  url: string;
  data: string;
}

/** Why a page couldn't be loaded. */
export interface LoadFailure {
  domain?: string;
  code?: number;
  description: string;
}

export interface WebViewHandle {
  /**
   * Runs a script in the page that is shown. Does nothing if that page is gone. On phones, the script may run in the
   * next page, if the wallet doesn't know yet that this page is there. `window.isUnconfirmed` is true in such a page.
   */
  injectJavaScript(script: string): void;
  /** Opens another URL, as a link in the page would. */
  load(uri: string): void;
  reload(): void;
  goBack(): void;
  goForward(): void;
  stopLoading(): void;
}

export interface WebViewProps {
  ref?: Ref<WebViewHandle>;
  /** A web URL. If the page already shows it, it doesn't load again. */
  uri: string;
  title?: string;
  /** Runs in each page, before the page's own scripts if the platform supports that. Browsers ignore it. */
  startScript?: string;
  /**
   * Whether this is a page of the wallet's browser. Phones then add the wallet's name to the user agent, and swipes on
   * an iPhone go back and forward.
   */
  isBrowserPage?: boolean;
  onLoadStart?: (url: string) => void;
  /** From 0 to 1. */
  onLoadProgress?: (progress: number) => void;
  onLoadEnd?: (url: string) => void;
  onNavigationStateChange?: (state: PageState) => void;
  /** Receives texts that the shown page itself has posted, never those of a frame inside it or of another origin. */
  onMessage?: (message: PageMessage) => void;
  onScroll?: (y: number) => void;
  /**
   * Returns whether the page may open this URL. Phones also call this for frames in the page. Android does so only for
   * URLs other than `http(s):` and `about:`, and always leaves out `isTopFrame`. Browsers call it only for pages of the
   * sandbox.
   */
  shouldLoad?: (url: string, isTopFrame?: boolean) => boolean;
  renderError: (failure: LoadFailure) => ReactElement;
  /**
   * Covers the first page until there is something to see. On phones, also a reloaded page, and the next page after a
   * failed load.
   */
  renderLoading: () => ReactElement;
}
