import type { GuestNews, GuestOrder } from '../../../app/platform/webView/guestNews.ts';

/**
 * The first script in each site's page. In a frame of the wallet's web build, it makes the page behave as in a phone's
 * web view. Its counterpart is `app/platform/webView/FramedPage.ts`. The page gets this function as text, so it can't
 * use anything from outside itself.
 */
export function startGuest(): void {
  // Older browsers lack `navigation`.
  const { top: wallet, navigation } = window;
  if (!wallet || wallet === window) return;

  // Firefox hides the wallet's origin from the page.
  const tell = (news: GuestNews) => wallet.postMessage(news, '*');
  let told = '';
  const tellPlace = (webView: 'loadStart' | 'loadEnd' | 'navigation') => {
    const { canGoBack = false, canGoForward = false } = navigation ?? {};
    const loading = webView === 'loadStart' || document.readyState !== 'complete';
    const place = { url: location.href, title: document.title, loading, canGoBack, canGoForward };
    if (webView === 'navigation' && told === JSON.stringify(place)) return;
    told = JSON.stringify(place);
    tell({ webView, ...place });
  };

  Object.assign(window, {
    ReactNativeWebView: {
      postMessage: (data: unknown) => tell({ webView: 'message', data: `${data}` }),
    },
    // A web view has only one window, so the URL opens in this one.
    open: (url: string | URL) => void location.assign(url),
  });
  addEventListener(
    'click',
    ({ target }) => (target as Element).closest('a[target]')?.removeAttribute('target'),
    true,
  );

  const takePicture = async (width: number) => {
    const drawing: string = '/modern-screenshot.mjs';
    const { domToPng }: typeof import('modern-screenshot') = await import(drawing);
    const source = await domToPng(document.documentElement, {
      width: innerWidth,
      height: innerHeight,
      scale: width / innerWidth,
      backgroundColor: 'white',
      // Leaves out elements below the screen, which would take seconds on a long page.
      filter: node => !(node instanceof Element) || node.getBoundingClientRect().top < innerHeight,
      style: { translate: `0 ${-scrollY}px` },
    });
    tell({ webView: 'picture', source });
  };

  addEventListener('message', ({ source, data }: MessageEvent<GuestOrder | null>) => {
    if (source !== wallet) return;
    if (data?.picture) void takePicture(data.picture);
    if (data?.follow) location.assign(data.follow);
    if (!data?.run) return;
    const script = document.createElement('script');
    script.textContent = data.run;
    document.documentElement.append(script);
    script.remove();
  });

  tellPlace('loadStart');
  addEventListener('DOMContentLoaded', () => tell({ webView: 'drawn' }));
  addEventListener('load', () => tellPlace('loadEnd'));
  addEventListener('scroll', () => tell({ webView: 'scroll', y: scrollY }));
  // As on a phone, the wallet decides whether a link is followed.
  navigation?.addEventListener('navigate', event => {
    const { url, sameDocument } = event.destination;
    const isLink = event.userInitiated && event.cancelable && !event.formData && !sameDocument;
    if (/^(https?|blob|about):/.test(url) && !(isLink && event.navigationType === 'push')) return;
    event.preventDefault();
    tell({ webView: 'request', url });
  });
  navigation?.addEventListener('currententrychange', () => tellPlace('navigation'));
  new MutationObserver(() => tellPlace('navigation')).observe(document, {
    subtree: true,
    childList: true,
    characterData: true,
  });
}
