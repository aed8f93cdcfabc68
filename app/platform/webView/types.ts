import type { ReactElement, Ref } from 'react';

/** Where a web view is: what its address bar and its buttons would show. */
export interface PageState {
  url: string;
  title: string;
  loading: boolean;
  canGoBack: boolean;
  canGoForward: boolean;
}

/** What the shown page has posted to the app. */
export interface PageMessage {
  /** Where the page is. Its origin is certain; at the start of a load Android tells no more than that. */
  url: string;
  data: string;
}

/** Why there is no page. */
export interface LoadFailure {
  domain?: string;
  code?: number;
  description: string;
}

export interface WebViewHandle {
  /**
   * Runs a script in the page that is shown. One that is gone hears nothing. On phones the next one may have come
   * before the wallet knows: `window.isUnheard` is true there.
   */
  injectJavaScript(script: string): void;
  /** Goes to another address, as a link in the page would. */
  load(uri: string): void;
  reload(): void;
  goBack(): void;
  goForward(): void;
  stopLoading(): void;
}

export interface WebViewProps {
  ref?: Ref<WebViewHandle>;
  /** An address of the web. One that equals the address shown doesn't load again. */
  uri: string;
  title?: string;
  /** Runs in each page, where the platform can before the page's own scripts. A browser leaves it out. */
  startScript?: string;
  /** A page of the wallet's browser: on phones its server reads so, and an iPhone's swipes lead back and forward. */
  isBrowsed?: boolean;
  onLoadStart?: (url: string) => void;
  /** From 0 to 1. */
  onLoadProgress?: (progress: number) => void;
  onLoadEnd?: (url: string) => void;
  onNavigationStateChange?: (state: PageState) => void;
  /** A text that the shown page itself has posted, never a frame inside it or another origin. */
  onMessage?: (message: PageMessage) => void;
  onScroll?: (y: number) => void;
  /** Says whether the page, or an iPhone's frame in it, may go to this address. A browser asks stand-in pages only. */
  shouldLoad?: (url: string, isTopFrame?: boolean) => boolean;
  renderError: (failure: LoadFailure) => ReactElement;
  /** Covers the first page until there is something to see. */
  renderLoading: () => ReactElement;
}
