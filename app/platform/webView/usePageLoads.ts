import { useRef } from 'react';
import type { WebViewProps as NativeProps, WebViewNavigation } from 'react-native-webview';
import { device } from '../device';
import type { PageState, WebViewProps } from './types';

export const isSameOrigin = (a: string, b: string) => URL.parse(a)?.origin === URL.parse(b)?.origin;
const withoutFragment = (url: string) => url.replace(/#.*/, '');

/** Phones tell of a start, too, when the page that is there only changes its address. */
function isNewAddress({ url, loading, navigationType }: WebViewNavigation, page: string): boolean {
  if (device.isAndroid) return !loading && isSameOrigin(url, page);
  const isFragment = url.includes('#') && withoutFragment(url) === withoutFragment(page);
  return isFragment && navigationType !== 'reload';
}

type Listeners = Pick<WebViewProps, 'onLoadStart' | 'onLoadEnd' | 'onNavigationStateChange'>;

/** Tells of loads as they are. Each phone names pages that aren't there, at other times than the other. */
export function usePageLoads(
  uri: string,
  { onLoadStart, onLoadEnd, onNavigationStateChange }: Listeners,
) {
  /** The page that was loaded last, and the one that was asked for last. */
  const settled = useRef('');
  const started = useRef(uri);
  /** Whether a load has begun and not ended. An iPhone speaks of the next page as if it were there already. */
  const isLoading = useRef(false);
  /**
   * A page may call off a load that it has begun. For Android that is the end of a load like any other, at the
   * address that never came; but it tells of a start only once the page is there. When a load fails, it is the
   * iPhone that names another page, the one below.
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
    /** An iPhone doesn't say that a load was called off: the last page is there still, and rests. */
    noticeRest(state: PageState) {
      // Android leaves "loading" out of some events.
      if (!isLoading.current || state.loading !== false) return;
      isLoading.current = false;
      started.current = state.url;
      settled.current = state.url;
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
        // An iPhone tells of an end, too, when a page that still loads changes its address.
        if (nativeEvent.loading && !hasFailed && !device.isAndroid) return;
        // Android doesn't tell of each start that fails.
        if (hasFailed && !isLoading.current) begin();
        isLoading.current = false;
        settled.current = url;
        onLoadEnd?.(url);
        if (hasFailed) onNavigationStateChange?.({ ...nativeEvent, url, loading: false });
      },
      onNavigationStateChange(state) {
        const loading = state.loading || isLoading.current;
        onNavigationStateChange?.({ ...state, url: toShownUrl(state.url), loading });
      },
    } satisfies NativeProps,
  };
}
