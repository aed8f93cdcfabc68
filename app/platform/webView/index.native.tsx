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

// Otherwise the library hands every other address to the system, whichever page asks for it.
const EVERY_ORIGIN = ['*'];
/** Many pages leave their ground to the browser, and write on it in black. */
const style = { flex: 1, backgroundColor: 'white' } as const;

/** From there on a page is laid out. It may load for long after that, or for ever. */
const PROGRESS_WHEN_DRAWN = 0.5;

/** A page that was loaded again and has lost its process so soon would do so each time. */
const SHORT_LIFE_MS = 10_000;

/** A page may make pages itself. A frame that says all that it shows must not pass for one; Android sees to that. */
const isLoadable = (url: string, isWholePage = false) =>
  isValidHttpUrl(url) || (isWholePage ? /^(about|blob):/i : /^(about|blob|data):/i).test(url);

/** A web page that fills its place. */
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
  /** Phones end the processes of pages that nobody sees. A page may also use up its own, and would again. */
  const noticeLoss = () => {
    // Its next load is one, also at the same address.
    settled.current = '';
    setDrawn(false);
    setLoss(timeSince(revivedAt.current) < SHORT_LIFE_MS ? 'lasting' : 'passing');
  };
  const [posts] = useState(
    () => new PagePosts(script => void view.current?.injectJavaScript(script)),
  );

  /**
   * Never by a script of the page: it could keep its user with a copy of what they want to see. The same address
   * may come again once the page has gone on by itself, and a phone loads only a source that differs.
   */
  const open = (url: string) => {
    if (!isValidHttpUrl(url)) return;
    setSource(({ method }) => ({ uri: url, method: method ? undefined : 'GET' }));
    setLoss(undefined);
  };
  // A page may have gone on to one that it has made itself, which is lost.
  const openAgain = () => open(isValidHttpUrl(started.current) ? started.current : uri);

  // The tab repeats where the page has gone, and the page may have gone on by then.
  const follow = useEffectEvent((asked: string) => {
    const pages = [started.current, settled.current].map(page => URL.parse(page)?.href);
    if (!pages.includes(URL.parse(asked)?.href)) open(asked);
  });
  useEffect(() => follow(uri), [uri]);

  useImperativeHandle(ref, () => ({
    load: open,
    // On Android a page may get this script before that of its start.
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
        // Android tells the origin only.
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
