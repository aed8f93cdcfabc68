import { useRef } from 'react';
import type { WebViewProps as NativeProps, WebViewNavigation } from 'react-native-webview';
import { device } from '../device';
import type { LoadFailure, PageState, WebViewProps } from './types';

export const isSameOrigin = (a: string, b: string) => URL.parse(a)?.origin === URL.parse(b)?.origin;
const withoutFragment = (url: string) => url.replace(/#.*/, '');

/** Whether only the URL of the present page has changed. Phones report that as the start of a load, too. */
function isNewAddress({ url, loading, navigationType }: WebViewNavigation, page: string): boolean {
  if (device.isAndroid) return !loading && isSameOrigin(url, page);
  const isFragment = url.includes('#') && withoutFragment(url) === withoutFragment(page);
  return isFragment && navigationType !== 'reload';
}

export type FailedLoad = LoadFailure & Pick<PageState, 'url' | 'previousUrl'>;

interface Listeners extends Pick<WebViewProps, 'onLoadStart' | 'onNavigationStateChange'> {
  onLoadEnd: (url: string, failure?: FailedLoad) => void;
}

/** Corrects the load events of phones. Android and iOS both report pages that aren't there, but in different cases. */
export function usePageLoads(
  uri: string,
  { onLoadStart, onLoadEnd, onNavigationStateChange }: Listeners,
) {
  /** The URL of the page that was loaded last, and the URL that was requested last. */
  const settled = useRef('');
  const started = useRef(uri);
  /** Whether a load has begun and not ended. iOS reports the next page's URL as if that page were already there. */
  const isLoading = useRef(false);
  /**
   * Returns the URL of the page that a load has ended with. If a page cancels a load, Android reports the URL that
   * never arrived. If a load fails, iOS reports the previous page's URL. In both cases, the URL of the last reported
   * start is right.
   */
  const toShownUrl = (url: string, hasFailed = false) =>
    device.isAndroid === hasFailed ? url : started.current;

  const begin = () => {
    isLoading.current = true;
    onLoadStart?.(started.current);
  };

  return {
    settled,
    started,
    /**
     * iOS doesn't report that a load was cancelled. This ends the load once the previous page shows that it is still
     * there.
     */
    noticeRest(state: PageState) {
      // Android leaves `loading` out of some events.
      if (!isLoading.current || state.loading !== false) return;
      isLoading.current = false;
      started.current = state.url;
      settled.current = state.url;
      onNavigationStateChange?.(state);
    },
    /**
     * If a page is left while it still loads a frame, iOS reports the end of that page after the start of the next one.
     * The next page's load then looks cancelled. This reports its start again as soon as the next page makes progress.
     */
    noticeProgress(state: PageState) {
      // After a failed load, iOS also reports progress of the previous page, with `loading: false`.
      if (isLoading.current || !state.loading || isSameOrigin(state.url, started.current)) return;
      started.current = state.url;
      begin();
      onNavigationStateChange?.(state);
    },
    listeners: {
      onLoadStart({ nativeEvent }) {
        started.current = nativeEvent.url;
        if (isLoading.current || !isNewAddress(nativeEvent, settled.current)) begin();
      },
      onLoadEnd({ nativeEvent }) {
        const hasFailed = 'code' in nativeEvent;
        const url = toShownUrl(nativeEvent.url, hasFailed);
        started.current = url;
        // iOS also reports an end when a page that is still loading changes its URL, and when a load fails that the wallet
        // has already replaced by another one.
        if (nativeEvent.loading && !device.isAndroid) return;
        // Android doesn't report the start of every load that fails.
        if (hasFailed && !isLoading.current) begin();
        isLoading.current = false;
        const lastUrl = settled.current;
        // If the failed URL has a fragment, iPhones report its next load like a new fragment. Without a URL to compare,
        // it counts as a load.
        settled.current = hasFailed && !device.isAndroid ? '' : url;
        if (!hasFailed) return onLoadEnd(url);
        // iPhones still have the previous page. Android replaces it with an error page, except if a certificate is
        // invalid. Only such errors have codes that aren't negative.
        const keptUrl = device.isAndroid && nativeEvent.code >= 0 ? lastUrl : nativeEvent.url;
        const previousUrl = keptUrl === url ? '' : keptUrl;
        const canGoBack = nativeEvent.canGoBack || previousUrl !== '';
        const failure = { ...nativeEvent, url, loading: false, canGoBack, previousUrl };
        onLoadEnd(url, failure);
        onNavigationStateChange?.(failure);
      },
      onNavigationStateChange(state) {
        const loading = state.loading || isLoading.current;
        onNavigationStateChange?.({ ...state, url: toShownUrl(state.url), loading });
      },
    } satisfies NativeProps,
  };
}
