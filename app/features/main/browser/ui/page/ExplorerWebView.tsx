import { useBottomSheetModal } from 'app/design-system';
import { useForwardRef } from 'app/design-system/base/hooks';
import { requestInteractions } from 'app/design-system/time/waiting';
import type { WebViewHandle } from 'app/platform/webView/types';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useEffect, useState } from 'react';
import { BLOCKED_DAPPS, NEED_RELOAD_AFTER_SESSION_DELETED_DOMAINS } from '../../rules/knownSites';
import { extractHostName } from '../../rules/uris';
import { BlockedDAppSheet } from '../notices/BlockedDAppSheet';
import { ActiveAccountMisMatchModal } from './ActiveAccountMisMatchModal';
import { PROVIDER, usePageBridge } from './usePageBridge';
import { WebCore, type WebCoreProps } from './WebCore';

interface ExplorerWebViewProps extends Omit<WebCoreProps, 'onRequest' | 'startScript'> {
  /** The URL of the page that is shown now. The user may have left `uri`. */
  shownUrl: string;
  /** Called when the user has closed the notice that the wallet doesn't support this site. */
  onBlocked: () => void;
}

/** A web view whose pages find the wallet's provider, and can send it requests. */
export function ExplorerWebView({
  ref,
  shownUrl,
  onBlocked,
  onLoadStart,
  onLoadProgress,
  onLoadEnd,
  ...props
}: ExplorerWebViewProps) {
  const view = useForwardRef<WebViewHandle>(ref);
  const blockedSheet = useBottomSheetModal();
  const [isBlocked, setBlocked] = useState(false);
  // The first page may begin to load before the sheet is there.
  useEffect(() => {
    if (isBlocked) blockedSheet.current?.present();
  }, [isBlocked, blockedSheet]);
  const hasAccount = useOwnerAddress() !== '';
  const bridge = usePageBridge({
    view,
    shownUrl,
    isBlocked,
    onSessionDeleted() {
      if (!NEED_RELOAD_AFTER_SESSION_DELETED_DOMAINS.includes(extractHostName(shownUrl))) return;
      view.current?.injectJavaScript('localStorage.clear();');
      view.current?.reload();
    },
  });

  return (
    <>
      <WebCore
        ref={view}
        {...props}
        startScript={PROVIDER}
        onLoadStart={url => {
          bridge.leavePage();
          onLoadStart?.(url);
          if (!hasAccount || !BLOCKED_DAPPS[extractHostName(url)]) return;
          setBlocked(true);
        }}
        onLoadProgress={progress => {
          onLoadProgress?.(progress);
          bridge.injectProvider();
        }}
        onLoadEnd={url => {
          onLoadEnd?.(url);
          bridge.injectProvider();
        }}
        onRequest={bridge.answer}
      />
      <ActiveAccountMisMatchModal ref={bridge.mismatch} />
      <BlockedDAppSheet ref={blockedSheet} onGotcha={() => requestInteractions(onBlocked)} />
    </>
  );
}
