import { timeSince } from 'kits/timeSince';
import { useEffectEvent, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { WebView as NativeWebView } from 'react-native-webview';
import { device } from '../device';
import { isSameUrl } from './isSameUrl';
import { isValidHttpUrl } from './isValidHttpUrl';
import { LostPage } from './LostPage';
import { PAGE_CHANNEL, PagePosts } from './PagePosts';
import type { WebViewProps } from './types';
import { type FailedLoad, isSameOrigin, usePageLoads } from './usePageLoads';

// Lists every origin, because the library passes URLs of unlisted origins to the system, whichever page opens them.
const EVERY_ORIGIN = ['*'];
/** Many pages set no background of their own, and have black text. */
const style = { flex: 1, backgroundColor: 'white' } as const;

/** Above this progress, a page is laid out. It may still load for long, or forever. */
const PROGRESS_WHEN_DRAWN = 0.5;

/**
 * If a reloaded page loses its process again within this time, it isn't reloaded once more: it would fail each time.
 */
const SHORT_LIFE_MS = 10_000;

/**
 * Whether a page may open this URL. Pages may open documents that they have created. A `data:` URL contains all that it
 * shows, so it is allowed only in a frame, never as a page. Android blocks such pages itself.
 */
const isLoadable = (url: string, isWholePage = false) =>
  isValidHttpUrl(url) || (isWholePage ? /^(about|blob):/i : /^(about|blob|data):/i).test(url);

/** Shows a web page in all the space that its parent has. */
export function WebView({
  ref,
  uri,
  startScript = '',
  isBrowserPage = false,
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
  /** Why the last load has failed. `undefined` once the next load begins. */
  const [failure, setFailure] = useState<FailedLoad>();
  const { started, settled, noticeRest, noticeProgress, listeners } = usePageLoads(uri, {
    onLoadStart(url) {
      setDrawn(false);
      setFailure(undefined);
      onLoadStart?.(url);
    },
    onLoadEnd(url, failed) {
      setFailure(failed);
      onLoadEnd?.(url);
    },
    onNavigationStateChange,
  });
  const [loss, setLoss] = useState<'passing' | 'lasting'>();
  const revivedAt = useRef(Number.NEGATIVE_INFINITY);
  /**
   * Called when the phone has ended the page's process. Phones do so in the background, and the page can be reloaded.
   * But a page may also exhaust its process, and would do so again after each reload.
   */
  const noticeLoss = () => {
    // The next load counts as a new page, even at the same URL.
    settled.current = '';
    setDrawn(false);
    setFailure(undefined);
    setLoss(timeSince(revivedAt.current) < SHORT_LIFE_MS ? 'lasting' : 'passing');
  };
  const [posts] = useState(
    () => new PagePosts(script => void view.current?.injectJavaScript(script)),
  );

  /**
   * Opens a URL by changing the source. A script in the page could open it too, but a malicious page could stay, and
   * show a copy of what the user wants to see. `method` alternates, because a phone loads only a source that has
   * changed, and the page may have left this URL by itself.
   */
  const open = (url: string) => {
    if (!isValidHttpUrl(url)) return;
    // Phones ignore a source whose URL the web view already has. After a failed load, that page must load again.
    if (failure && isSameUrl(url, failure.previousUrl || failure.url)) view.current?.reload();
    else setSource(({ method }) => ({ uri: url, method: method ? undefined : 'GET' }));
    setLoss(undefined);
  };
  // Loads the page again after it has failed or its process has ended. A document that a page created itself is lost,
  // so this opens `uri` instead.
  const openAgain = () => open(isValidHttpUrl(started.current) ? started.current : uri);

  // Opens `uri`, unless the web view has reported it itself. The tab sets `uri` to each reported URL, and the page may
  // already have moved on by then. In a layout effect, because the page may move on again before other effects run.
  const follow = useEffectEvent((asked: string) => {
    if (![started.current, settled.current].some(page => isSameUrl(page, asked))) open(asked);
  });
  useLayoutEffect(() => follow(uri), [uri]);

  useImperativeHandle(ref, () => ({
    load: open,
    // On Android's older web views, this script may run before the page's start script. So it includes `PAGE_CHANNEL`.
    injectJavaScript: script => view.current?.injectJavaScript(PAGE_CHANNEL + script),
    reload() {
      if (loss || failure) openAgain();
      else view.current?.reload();
    },
    goBack() {
      // The web view still has the previous page.
      if (failure?.previousUrl) view.current?.reload();
      else view.current?.goBack();
    },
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
  // The library keeps an error until a load ends, and would show it above the next page.
  const renderCover = () => <>{failure ? renderError(failure) : !isDrawn && renderLoading()}</>;
  return (
    <NativeWebView<object>
      ref={view}
      source={source}
      originWhitelist={EVERY_ORIGIN}
      applicationNameForUserAgent={isBrowserPage ? 'Kestrel Wallet Mobile' : undefined}
      injectedJavaScriptBeforeContentLoaded={PAGE_CHANNEL + startScript}
      allowsInlineMediaPlayback
      allowsBackForwardNavigationGestures={isBrowserPage}
      decelerationRate="normal"
      pullToRefreshEnabled
      startInLoadingState
      renderLoading={renderCover}
      renderError={renderCover}
      style={style}
      {...listeners}
      onLoadProgress={({ nativeEvent }) => {
        const { progress } = nativeEvent;
        noticeProgress(nativeEvent);
        if (progress > PROGRESS_WHEN_DRAWN) setDrawn(true);
        onLoadProgress?.(progress);
        if (progress === 1) noticeRest(nativeEvent);
      }}
      onMessage={({ nativeEvent }) => {
        const data = posts.handleMessage(nativeEvent);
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
