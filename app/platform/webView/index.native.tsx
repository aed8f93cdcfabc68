import { timeSince } from 'kits/timeSince';
import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { WebView as NativeWebView } from 'react-native-webview';
import { device } from '../device';
import { isValidHttpUrl } from './isValidHttpUrl';
import { LostPage } from './LostPage';
import { PAGE_CHANNEL, PagePosts } from './PagePosts';
import type { WebViewProps } from './types';
import { isSameOrigin, usePageLoads } from './usePageLoads';

// Otherwise the library passes every other URL to the system, whichever page opens it.
const EVERY_ORIGIN = ['*'];
/** Many pages set no background of their own, and have black text. */
const style = { flex: 1, backgroundColor: 'white' } as const;

/** Above this progress, a page is laid out. It may still load for long, or forever. */
const PROGRESS_WHEN_DRAWN = 0.5;

/** If a reloaded page loses its process again within this time, it would do so each time. */
const SHORT_LIFE_MS = 10_000;

/**
 * Pages may open documents that they have created. A `data:` URL contains all that it shows, so it is allowed only in a
 * frame, never as a page. Android blocks such pages itself.
 */
const isLoadable = (url: string, isWholePage = false) =>
  isValidHttpUrl(url) || (isWholePage ? /^(about|blob):/i : /^(about|blob|data):/i).test(url);

/** Shows a web page in all the space that its parent has. */
export function WebView({
  ref,
  uri,
  startScript = '',
  isBrowsed = false,
  onLoadStart,
  onLoadProgress,
  onLoadEnd,
  onNavigationStateChange,
  onMessage,
  onScroll,
  shouldLoad,
  renderError,
  renderLoading,
}: WebViewProps) {
  const view = useRef<NativeWebView<object>>(null);
  const [source, setSource] = useState<{ uri: string; method?: string }>({ uri });
  const [isDrawn, setDrawn] = useState(false);
  const { started, settled, noticeRest, listeners } = usePageLoads(uri, {
    onLoadStart(url) {
      setDrawn(false);
      onLoadStart?.(url);
    },
    onLoadEnd,
    onNavigationStateChange,
  });
  const [loss, setLoss] = useState<'passing' | 'lasting'>();
  const revivedAt = useRef(Number.NEGATIVE_INFINITY);
  /**
   * Phones end the processes of pages in the background. A page may also exhaust its own process, and would do so
   * again.
   */
  const noticeLoss = () => {
    // The next load counts as a new page, even at the same URL.
    settled.current = '';
    setDrawn(false);
    setLoss(timeSince(revivedAt.current) < SHORT_LIFE_MS ? 'lasting' : 'passing');
  };
  const [posts] = useState(
    () => new PagePosts(script => void view.current?.injectJavaScript(script)),
  );

  /**
   * Never navigates by a script in the page: the page could stay, and show a copy of what the user wants to see.
   * `method` alternates, because a phone loads only a source that has changed, and the page may have left this URL by
   * itself.
   */
  const open = (url: string) => {
    if (!isValidHttpUrl(url)) return;
    setSource(({ method }) => ({ uri: url, method: method ? undefined : 'GET' }));
    setLoss(undefined);
  };
  // The page may have moved on to a document that it created itself, which is lost.
  const openAgain = () => open(isValidHttpUrl(started.current) ? started.current : uri);

  // The tab sets `uri` to the URL that the page has reported. By then, the page may already have moved on.
  const follow = useEffectEvent((asked: string) => {
    const pages = [started.current, settled.current].map(page => URL.parse(page)?.href);
    if (!pages.includes(URL.parse(asked)?.href)) open(asked);
  });
  useEffect(() => follow(uri), [uri]);

  useImperativeHandle(ref, () => ({
    load: open,
    // On Android, a page may run this script before its start script.
    injectJavaScript: script => view.current?.injectJavaScript(PAGE_CHANNEL + script),
    reload() {
      if (loss) openAgain();
      else view.current?.reload();
    },
    goBack: () => view.current?.goBack(),
    goForward: () => view.current?.goForward(),
    stopLoading: () => view.current?.stopLoading(),
  }));

  if (loss === 'lasting') return renderError({ description: '' });
  if (loss) {
    const revive = () => {
      revivedAt.current = Date.now();
      openAgain();
    };
    return <LostPage onSight={revive}>{renderLoading()}</LostPage>;
  }
  return (
    <NativeWebView<object>
      ref={view}
      source={source}
      originWhitelist={EVERY_ORIGIN}
      applicationNameForUserAgent={isBrowsed ? 'Kestrel Wallet Mobile' : undefined}
      injectedJavaScriptBeforeContentLoaded={PAGE_CHANNEL + startScript}
      allowsInlineMediaPlayback
      allowsBackForwardNavigationGestures={isBrowsed}
      pullToRefreshEnabled
      startInLoadingState
      renderLoading={() => <>{!isDrawn && renderLoading()}</>}
      renderError={(domain, code, description) => renderError({ domain, code, description })}
      style={style}
      {...listeners}
      onLoadProgress={({ nativeEvent }) => {
        const { progress } = nativeEvent;
        if (progress > PROGRESS_WHEN_DRAWN) setDrawn(true);
        onLoadProgress?.(progress);
        if (progress === 1) noticeRest(nativeEvent);
      }}
      onMessage={({ nativeEvent }) => {
        const data = posts.hear(nativeEvent);
        if (!data) return;
        // Android reports only the origin.
        const isKnown = device.isAndroid && isSameOrigin(started.current, nativeEvent.url);
        const url = isKnown ? started.current : nativeEvent.url;
        noticeRest({ ...nativeEvent, url });
        onMessage?.({ url, data });
      }}
      onContentProcessDidTerminate={noticeLoss}
      onRenderProcessGone={noticeLoss}
      onScroll={({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
        onScroll?.(nativeEvent.contentOffset.y)
      }
      onShouldStartLoadWithRequest={({ url, isTopFrame }) =>
        (shouldLoad?.(url, isTopFrame) ?? true) && isLoadable(url, isTopFrame)
      }
      onOpenWindow={({ nativeEvent: { targetUrl } }) => {
        if (shouldLoad?.(targetUrl) ?? true) open(targetUrl);
      }}
    />
  );
}
