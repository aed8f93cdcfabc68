/*
 * Connects a frame to a `FramedPage`, which receives the listeners and each new `uri`, and serves
 * as the handle for the parent. Its reports come back as state that decides whether the loading or
 * error view covers the frame. The layout effects depend on their order: create the page, give it
 * its listeners, then show the URL.
 */
import { useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { DRAWN, FramedPage } from './FramedPage';
import { isValidHttpUrl } from './isValidHttpUrl';
import type { LoadFailure, WebViewHandle, WebViewProps } from './types';

const style = { flex: 1, width: '100%', border: 0 };

/** Shows a web page in a frame. Pages of the sandbox behave as in a phone's web view; others are only shown. */
export function WebView({
  ref,
  uri,
  title,
  renderLoading,
  renderError,
  ...listeners
}: WebViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const page = useRef<FramedPage>(null);
  const [isLoading, setLoading] = useState(true);
  const [failure, setFailure] = useState<LoadFailure>();

  useLayoutEffect(() => {
    if (!frame.current) return;
    const opened = new FramedPage(frame.current);
    page.current = opened;
    return () => opened.close();
  }, []);
  useLayoutEffect(() => {
    if (!page.current) return;
    // Renewed after each render, because `onLoadStart` reads the current `failure` and the parent
    // may pass new listeners.
    page.current.listeners = {
      ...listeners,
      onLoadStart(url) {
        if (failure) setLoading(true);
        setFailure(undefined);
        listeners.onLoadStart?.(url);
      },
      onFailure: setFailure,
      onLoadProgress(progress) {
        if (progress >= DRAWN) setLoading(false);
        listeners.onLoadProgress?.(progress);
      },
    };
  });
  useLayoutEffect(() => page.current?.show(uri), [uri]);
  useImperativeHandle(ref, () => page.current as WebViewHandle, []);

  // Comes after the hooks, since React needs the same hooks in each render.
  if (!isValidHttpUrl(uri)) return renderError({ description: 'net::ERR_UNKNOWN_URL_SCHEME' });
  return (
    <>
      <iframe
        ref={frame}
        title={title || 'Web page'}
        inert={failure !== undefined}
        referrerPolicy="no-referrer"
        style={style}
      />
      {isLoading && renderLoading()}
      {failure && renderError(failure)}
    </>
  );
}
