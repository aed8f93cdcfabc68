import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { WebView as NativeWebView } from 'react-native-webview';
import { device } from '../device';
import { isValidHttpUrl } from './isValidHttpUrl';
import type { WebViewProps } from './types';

// Otherwise the library hands every other address to the system, whichever page asks for it.
const EVERY_ORIGIN = ['*'];
const style = { flex: 1, backgroundColor: 'transparent' } as const;

/** From there on a page is laid out. It may load for long after that, or for ever. */
const PROGRESS_WHEN_DRAWN = 0.5;

/** A page may make pages itself. A frame that says all that it shows must not pass for one; Android sees to that. */
const isLoadable = (url: string, isWholePage = false) =>
  isValidHttpUrl(url) || (isWholePage ? /^(about|blob):/i : /^(about|blob|data):/i).test(url);

/** A web page that fills its place. */
export function WebView({
  ref,
  uri,
  startScript,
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
  /** The page that was loaded last, and the one that was asked for last. */
  const settled = useRef('');
  const started = useRef(uri);
  /**
   * A page may call off a load that it has begun. For Android that is the end of a load like any other, at the
   * address that never came; but it tells of a start only once the page is there.
   */
  const toShownUrl = (url: string) => (device.isAndroid ? started.current : url);
  const [isDrawn, setDrawn] = useState(false);
  const [isGone, setGone] = useState(false);
  /** A page may use up its process, and a phone ends those of hidden pages. The view that is left shows nothing. */
  const giveUp = () => setGone(true);

  /**
   * Never by a script of the page: it could keep its user with a copy of what they want to see. The same address
   * may come again once the page has gone on by itself, and a phone loads only a source that differs.
   */
  const open = (url: string) => {
    if (!isValidHttpUrl(url)) return;
    setSource(({ method }) => ({ uri: url, method: method ? undefined : 'GET' }));
    setGone(false);
  };

  // The tab repeats where the page has gone, and the page may have gone on by then.
  const follow = useEffectEvent((asked: string) => {
    const pages = [started.current, settled.current].map(page => URL.parse(page)?.href);
    if (!pages.includes(URL.parse(asked)?.href)) open(asked);
  });
  useEffect(() => follow(uri), [uri]);

  useImperativeHandle(ref, () => ({
    load: open,
    injectJavaScript: script => view.current?.injectJavaScript(script),
    reload() {
      if (isGone) open(started.current);
      else view.current?.reload();
    },
    goBack: () => view.current?.goBack(),
    goForward: () => view.current?.goForward(),
    stopLoading: () => view.current?.stopLoading(),
  }));

  if (isGone) return renderError({ description: '' });
  return (
    <NativeWebView<object>
      ref={view}
      source={source}
      originWhitelist={EVERY_ORIGIN}
      applicationNameForUserAgent="Kestrel Wallet Mobile"
      injectedJavaScriptBeforeContentLoaded={startScript}
      allowsInlineMediaPlayback
      allowsBackForwardNavigationGestures
      pullToRefreshEnabled
      startInLoadingState
      renderLoading={() => <>{!isDrawn && renderLoading()}</>}
      renderError={(domain, code, description) => renderError({ domain, code, description })}
      style={style}
      onLoadStart={({ nativeEvent: { url } }) => {
        started.current = url;
        setDrawn(false);
        onLoadStart?.(url);
      }}
      onLoadProgress={({ nativeEvent: { progress } }) => {
        if (progress > PROGRESS_WHEN_DRAWN) setDrawn(true);
        onLoadProgress?.(progress);
      }}
      onLoadEnd={({ nativeEvent }) => {
        const url = 'code' in nativeEvent ? nativeEvent.url : toShownUrl(nativeEvent.url);
        started.current = url;
        settled.current = url;
        onLoadEnd?.(url);
      }}
      onNavigationStateChange={state =>
        onNavigationStateChange?.({ ...state, url: toShownUrl(state.url) })
      }
      onMessage={({ nativeEvent: { url, data, loading } }) => {
        // Frames inside the page may speak too. iOS gives the speaker's whole address, Android its origin.
        // A load that was called off, such as that of a file, leaves the last page where it was.
        const shown = [started.current, loading ? '' : settled.current].find(
          page => isValidHttpUrl(page) && new URL(page).origin === URL.parse(url)?.origin,
        );
        if (shown) onMessage?.({ url: shown, data });
      }}
      onContentProcessDidTerminate={giveUp}
      onRenderProcessGone={giveUp}
      onScroll={({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
        onScroll?.(nativeEvent.contentOffset.y)
      }
      onShouldStartLoadWithRequest={({ url, isTopFrame }) =>
        (shouldLoad?.(url) ?? true) && isLoadable(url, isTopFrame)
      }
      onOpenWindow={({ nativeEvent: { targetUrl } }) => {
        if (shouldLoad?.(targetUrl) ?? true) open(targetUrl);
      }}
    />
  );
}
