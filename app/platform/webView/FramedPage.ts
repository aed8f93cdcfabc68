import { $guestNews, type GuestOrder } from './guestNews';
import { isValidHttpUrl } from './isValidHttpUrl';
import type { LoadFailure, PageState, WebViewHandle, WebViewProps } from './types';

const ALLOWED = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox';

/** How long after a frame's `load` event the message of its page may arrive. */
const GUEST_DELAY_MS = 100;

const PROBE_AT_MOST_MS = 3000;

/**
 * The load progress that is reported once a page has something to show. The number is made up: browsers don't report
 * how far a frame has loaded.
 */
export const DRAWN = 0.6;

/**
 * Whether there is a page at the URL. Browsers don't report whether a frame shows another site or a network error, so
 * this sends a request of its own.
 */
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
  /** Called if there is no page at the URL. */
  onFailure?: (failure: LoadFailure) => void;
}

const withoutFragment = (url: string) => url.replace(/#.*/, '');

/** Watches and controls the page in a frame, as far as the page supports it. */
export class FramedPage implements WebViewHandle {
  listeners: FrameListeners = {};
  readonly #frame: HTMLIFrameElement;
  /**
   * The state that the shown page has reported. `undefined` if it reports none, like most sites. The browser guarantees
   * its origin.
   */
  #guest: PageState | undefined;
  /** The URL that the wallet has requested. Empty once its page is there. */
  #awaited = '';
  #lastUrl = '';
  /** Whether the frame was hidden when the wallet loaded the page. */
  #wasHidden = false;
  /** How many `load` events came without a message from their page. */
  #silentLoads = 0;

  constructor(frame: HTMLIFrameElement) {
    this.#frame = frame;
    frame.addEventListener('load', this.#loaded);
    window.addEventListener('message', this.#handleMessage);
  }

  close(): void {
    this.#frame.removeEventListener('load', this.#loaded);
    window.removeEventListener('message', this.#handleMessage);
    this.listeners = {};
  }

  load = (uri: string): void => {
    if (!isValidHttpUrl(uri)) return;
    const { href, origin } = new URL(uri);
    // A page may access the storage of its own site, but never the wallet's.
    const isForeign = origin !== window.location.origin;
    this.#frame.setAttribute('sandbox', isForeign ? `${ALLOWED} allow-same-origin` : ALLOWED);
    this.#awaited = href;
    this.#wasHidden = !this.#frame.checkVisibility();
    // As on phones, the first events come after this method has returned.
    setTimeout(() => this.#start(this.#describe(href, true)));
    // If only the fragment of `src` changes, the frame still fires a `load` event, as if another page had loaded.
    const isSamePage =
      href.includes('#') && withoutFragment(href) === withoutFragment(this.#guest?.url ?? '');
    if (isSamePage) this.injectJavaScript(`location.assign(${JSON.stringify(href)})`);
    else this.#frame.src = href;
  };

  /** Loads a URL unless the page already shows it. */
  show(uri: string): void {
    if (URL.parse(uri)?.href !== this.#guest?.url) this.load(uri);
  }

  injectJavaScript = (run: string): void => this.#order({ run });

  #order(order: GuestOrder): void {
    if (!this.#guest) return;
    // The browser drops the message if the frame shows another site by now.
    this.#frame.contentWindow?.postMessage(order, new URL(this.#guest.url).origin);
  }

  reload = (): void => {
    if (this.#guest) this.injectJavaScript('location.reload()');
    else this.load(this.#lastUrl);
  };

  // `history.back()` would go back beyond the frame's first page, in the wallet's own history.
  goBack = () => this.injectJavaScript('if (navigation.canGoBack) navigation.back()');
  goForward = () => this.injectJavaScript('if (navigation.canGoForward) navigation.forward()');
  stopLoading = () => this.injectJavaScript('stop()');

  /**
   * Makes Chromium render a page that was loaded before its frame was visible. Chromium treats such a page as hidden,
   * until the frame is hidden and shown again.
   */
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
    // A page may navigate its frame to the wallet's own site. The frame could then access everything in this window.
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
    // Another page may have loaded meanwhile.
    if (this.#guest || this.#lastUrl !== url) return;
    this.#end(this.#describe(url, false));
    if (!hasPage) this.listeners.onFailure?.({ description: 'net::ERR_FAILED' });
  }

  #judgeLink(follow: string): void {
    const mayFollow = this.listeners.shouldLoad?.(follow) ?? true;
    if (mayFollow && isValidHttpUrl(follow)) this.#order({ follow });
  }

  #handleMessage = ({ source, origin, data }: MessageEvent): void => {
    // Ignores frames inside the page, which have windows of their own.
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
      // If only the fragment has changed, there is no "loadEnd".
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
