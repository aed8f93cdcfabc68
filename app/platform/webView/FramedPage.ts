import { $guestNews, type GuestOrder } from './guestNews';
import { isValidHttpUrl } from './isValidHttpUrl';
import type { LoadFailure, PageState, WebViewHandle, WebViewProps } from './types';

const ALLOWED = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox';

/** How long after a frame has loaded the word of its page may come. */
const GUEST_DELAY_MS = 100;

const PROBE_AT_MOST_MS = 3000;

/** The progress of a page of which there is something to see. */
export const DRAWN = 0.6;

/** A browser doesn't say whether a frame shows another site or only that there is none. */
const isThere = (url: string) =>
  fetch(url, {
    method: 'HEAD',
    mode: 'no-cors',
    referrerPolicy: 'no-referrer',
    signal: AbortSignal.timeout(PROBE_AT_MOST_MS),
  }).then(
    () => true,
    (error: Error) => error.name === 'TimeoutError',
  );

interface FrameListeners extends Partial<WebViewProps> {
  /** There is no page at the address. */
  onFailure?: (failure: LoadFailure) => void;
}

const withoutFragment = (url: string) => url.replace(/#.*/, '');

/** Watches and drives the page in a frame, as far as the page lets it. */
export class FramedPage implements WebViewHandle {
  listeners: FrameListeners = {};
  readonly #frame: HTMLIFrameElement;
  /** Where the page is, if it tells: the browser vouches for the origin. */
  #guest: PageState | undefined;
  /** Where the wallet itself has sent the frame, until that page is there. */
  #awaited = '';
  #lastUrl = '';
  /** The frame was hidden when the wallet sent it there. */
  #wasHidden = false;
  /** How many pages have loaded more than have told so. */
  #silentLoads = 0;

  constructor(frame: HTMLIFrameElement) {
    this.#frame = frame;
    frame.addEventListener('load', this.#loaded);
    window.addEventListener('message', this.#hear);
  }

  close(): void {
    this.#frame.removeEventListener('load', this.#loaded);
    window.removeEventListener('message', this.#hear);
    this.listeners = {};
  }

  load = (uri: string): void => {
    if (!isValidHttpUrl(uri)) return;
    const { href, origin } = new URL(uri);
    // A page may use its own storage, unless that is the wallet's.
    const isForeign = origin !== window.location.origin;
    this.#frame.setAttribute('sandbox', isForeign ? `${ALLOWED} allow-same-origin` : ALLOWED);
    this.#awaited = href;
    this.#wasHidden = !this.#frame.checkVisibility();
    // As on phones, the news comes when whoever has asked for the page is ready for it.
    setTimeout(() => this.#start(this.#describe(href, true)));
    // A frame tells of a new fragment as if it had loaded another page.
    const isSamePage =
      href.includes('#') && withoutFragment(href) === withoutFragment(this.#guest?.url ?? '');
    if (isSamePage) this.injectJavaScript(`location.assign(${JSON.stringify(href)})`);
    else this.#frame.src = href;
  };

  /** Loads an address unless it is the one that is shown. */
  show(uri: string): void {
    if (URL.parse(uri)?.href !== this.#guest?.url) this.load(uri);
  }

  injectJavaScript = (run: string): void => this.#order({ run });

  #order(order: GuestOrder): void {
    if (!this.#guest) return;
    // The browser drops it when the frame shows another site by now.
    this.#frame.contentWindow?.postMessage(order, new URL(this.#guest.url).origin);
  }

  reload = (): void => {
    if (this.#guest) this.injectJavaScript('location.reload()');
    else this.load(this.#lastUrl);
  };

  // What came before the frame's first page is the wallet's own history, where "history" would lead.
  goBack = () => this.injectJavaScript('if (navigation.canGoBack) navigation.back()');
  goForward = () => this.injectJavaScript('if (navigation.canGoForward) navigation.forward()');
  stopLoading = () => this.injectJavaScript('stop()');

  /** Chromium takes a page for hidden that was asked for before its frame was shown, and draws nothing of it. */
  #ensureDrawn(): void {
    if (!this.#wasHidden || !this.#frame.checkVisibility()) return;
    this.#wasHidden = false;
    this.#frame.style.display = 'none';
    this.#frame.getBoundingClientRect();
    this.#frame.style.display = '';
  }

  #describe(url: string, loading: boolean): PageState {
    return { url, title: '', loading, canGoBack: false, canGoForward: false };
  }

  #start(state: PageState): void {
    this.#lastUrl = state.url;
    this.listeners.onLoadStart?.(state.url);
    this.listeners.onLoadProgress?.(0.1);
    this.listeners.onNavigationStateChange?.(state);
  }

  #end(state: PageState): void {
    this.#awaited = '';
    this.listeners.onLoadProgress?.(1);
    this.listeners.onLoadEnd?.(state.url);
    this.listeners.onNavigationStateChange?.(state);
  }

  #loaded = (): void => {
    // A page may lead its frame to the wallet itself, which would share everything with this one.
    if (this.#frame.contentDocument?.URL.startsWith('http')) {
      this.#frame.src = 'about:blank';
      return;
    }
    this.#ensureDrawn();
    this.#silentLoads += 1;
    setTimeout(() => {
      if (this.#silentLoads <= 0) return;
      this.#silentLoads = 0;
      this.#guest = undefined;
      void this.#endSilently(this.#lastUrl);
    }, GUEST_DELAY_MS);
  };

  async #endSilently(url: string): Promise<void> {
    const hasPage = await isThere(url);
    // Another page may have come meanwhile.
    if (this.#guest || this.#lastUrl !== url) return;
    this.#end(this.#describe(url, false));
    if (!hasPage) this.listeners.onFailure?.({ description: 'net::ERR_FAILED' });
  }

  #judgeLink(follow: string): void {
    const mayFollow = this.listeners.shouldLoad?.(follow) ?? true;
    if (mayFollow && isValidHttpUrl(follow)) this.#order({ follow });
  }

  #hear = ({ source, origin, data }: MessageEvent): void => {
    // Frames inside the page have windows of their own.
    if (source !== this.#frame.contentWindow) return;
    const news = $guestNews.safeParse(data).data;
    if (!news) return;
    if ('title' in news) {
      if (URL.parse(news.url)?.origin !== origin) return;
      const { webView, ...state } = news;
      const isAwaited = state.url === this.#awaited;
      this.#guest = state;
      this.#lastUrl = state.url;
      if (webView === 'loadStart') {
        this.#ensureDrawn();
        this.#silentLoads = 0;
      }
      if (webView === 'loadEnd') this.#silentLoads -= 1;
      if (webView === 'loadStart' && !isAwaited) this.#start(state);
      // A new fragment of the same page loads nothing.
      else if (webView === 'loadEnd' || (isAwaited && !state.loading)) this.#end(state);
      else this.listeners.onNavigationStateChange?.(state);
      return;
    }
    const page = this.#guest;
    if (!page || new URL(page.url).origin !== origin) return;
    if (news.webView === 'drawn') this.listeners.onLoadProgress?.(DRAWN);
    if (news.webView === 'message') this.listeners.onMessage?.({ url: page.url, data: news.data });
    if (news.webView === 'request') this.#judgeLink(news.url);
    if (news.webView === 'scroll') this.listeners.onScroll?.(news.y);
  };
}
