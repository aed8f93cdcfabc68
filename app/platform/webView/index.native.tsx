import { useEffect, useImperativeHandle, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { WebView as NativeWebView } from 'react-native-webview';
import { isValidHttpUrl } from './isValidHttpUrl';
import type { WebViewProps } from './types';

// Otherwise the library hands every other address to the system, whichever page asks for it.
const EVERY_ORIGIN = ['*'];
const style = { flex: 1, backgroundColor: 'transparent' } as const;

/** A page may make pages itself. A frame that says all that it shows must not pass for one; Android sees to that. */
const isLoadable = (url: string, isWholePage = false) =>
  isValidHttpUrl(url) || (isWholePage ? /^(about|blob):/i : /^(about|blob|data):/i).test(url);

/** A new source would also load again what the page has already gone to by itself. */
const goTo = (url: string) => `location.assign(${JSON.stringify(url)});true;`;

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
  const firstUri = useRef(uri);
  /** The page that was loaded last, and the one that was asked for last. */
  const settled = useRef('');
  const started = useRef(uri);

  useEffect(() => {
    if (isValidHttpUrl(uri) && new URL(uri).href !== URL.parse(started.current)?.href) {
      view.current?.injectJavaScript(goTo(uri));
    }
  }, [uri]);

  useImperativeHandle(ref, () => ({
    load: url => isValidHttpUrl(url) && view.current?.injectJavaScript(goTo(url)),
    injectJavaScript: script => view.current?.injectJavaScript(script),
    reload: () => view.current?.reload(),
    goBack: () => view.current?.goBack(),
    goForward: () => view.current?.goForward(),
    stopLoading: () => view.current?.stopLoading(),
  }));

  return (
    <NativeWebView<object>
      ref={view}
      source={{ uri: firstUri.current }}
      originWhitelist={EVERY_ORIGIN}
      applicationNameForUserAgent="Kestrel Wallet Mobile"
      injectedJavaScriptBeforeContentLoaded={startScript}
      allowsInlineMediaPlayback
      allowsBackForwardNavigationGestures
      pullToRefreshEnabled
      startInLoadingState={Boolean(renderLoading)}
      renderLoading={renderLoading}
      renderError={
        renderError && ((domain, code, description) => renderError({ domain, code, description }))
      }
      style={style}
      onLoadStart={({ nativeEvent: { url } }) => {
        started.current = url;
        onLoadStart?.(url);
      }}
      onLoadProgress={({ nativeEvent: { progress } }) => onLoadProgress?.(progress)}
      onLoadEnd={({ nativeEvent: { url } }) => {
        started.current = url;
        settled.current = url;
        onLoadEnd?.(url);
      }}
      onNavigationStateChange={onNavigationStateChange}
      onMessage={({ nativeEvent: { url, data, loading } }) => {
        // Frames inside the page may speak too. iOS gives the speaker's whole address, Android its origin.
        // A load that was called off, such as that of a file, leaves the last page where it was.
        const shown = [started.current, loading ? '' : settled.current].find(
          page => isValidHttpUrl(page) && new URL(page).origin === URL.parse(url)?.origin,
        );
        if (shown) onMessage?.({ url: shown, data });
      }}
      onScroll={({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
        onScroll?.(nativeEvent.contentOffset.y)
      }
      onShouldStartLoadWithRequest={({ url, isTopFrame }) =>
        (shouldLoad?.(url) ?? true) && isLoadable(url, isTopFrame)
      }
      onOpenWindow={({ nativeEvent: { targetUrl } }) => {
        if (isValidHttpUrl(targetUrl)) view.current?.injectJavaScript(goTo(targetUrl));
        else shouldLoad?.(targetUrl);
      }}
    />
  );
}
