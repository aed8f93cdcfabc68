import {
  type AccountMismatchHandle,
  ActiveAccountMisMatchModal,
} from 'app/connections/ui/ActiveAccountMisMatchModal';
import { useSession } from 'app/connections/ui/useSession';
import { useBottomSheetModal } from 'app/design-system';
import { useForwardRef } from 'app/design-system/base/hooks';
import { requestInteractions } from 'app/design-system/time/waiting';
import type { WebViewHandle } from 'app/platform/webView/types';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useCallback, useEffect, useRef, useState } from 'react';
import { SCRIPTS } from '../../injected/pageScripts';
import { BLOCKED_DAPPS, NEED_RELOAD_AFTER_SESSION_DELETED_DOMAINS } from '../../rules/knownSites';
import { toPostScript, type WalletEventMessage, WalletEventType } from '../../rules/pageMessages';
import { extractHostName } from '../../rules/uris';
import { BlockedDAppSheet } from '../notices/BlockedDAppSheet';
import { answerPage, findPageSession } from './answerPage';
import { WebCore, type WebCoreProps } from './WebCore';

const { ACCOUNTS_CHANGED, CHAIN_CHANGED } = WalletEventType;
const PROVIDER = `;if (window && !window.isInjected && !window.isWalletApp) {${SCRIPTS.InjectedProvider}}`;

interface ExplorerWebViewProps extends Omit<WebCoreProps, 'onRequest' | 'startScript'> {
  /** Of the page that is shown, which may have gone on from the first one. */
  shownUrl: string;
  /** The user has read that the wallet doesn't serve this site. */
  onBlocked: () => void;
}

/** A page that finds the wallet, and may ask it for something. */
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
  const mismatch = useRef<AccountMismatchHandle>(null);
  const blockedSheet = useBottomSheetModal();
  const [isBlocked, setBlocked] = useState(false);
  // The first page may begin to load before the sheet is there.
  useEffect(() => {
    if (isBlocked) blockedSheet.current?.present();
  }, [isBlocked, blockedSheet]);
  const page = useRef(new AbortController());
  const leavePage = useCallback(() => {
    page.current.abort();
    page.current = new AbortController();
  }, []);
  useEffect(() => leavePage, [leavePage]);
  const hasAccount = useOwnerAddress() !== '';

  const tell = (origin: string, message: WalletEventMessage) =>
    view.current?.injectJavaScript(toPostScript(message, origin));
  const tellShown = (message: WalletEventMessage) => {
    const origin = URL.parse(shownUrl)?.origin;
    if (origin && !isBlocked) tell(origin, message);
  };
  const injectProvider = () => view.current?.injectJavaScript(PROVIDER);

  const host = extractHostName(shownUrl, '');
  useSession({
    hostname: host,
    callbacks: {
      onSessionUpdated({ accounts, chainIds }) {
        if (!findPageSession(host)) return;
        if (accounts) tellShown({ isWalletEvent: true, type: ACCOUNTS_CHANGED, data: accounts });
        const [chainId] = chainIds ?? [];
        if (chainId) tellShown({ isWalletEvent: true, type: CHAIN_CHANGED, data: chainId });
      },
      onSessionDeleted() {
        tellShown({ isWalletEvent: true, type: ACCOUNTS_CHANGED, data: [] });
        if (!NEED_RELOAD_AFTER_SESSION_DELETED_DOMAINS.includes(host)) return;
        view.current?.injectJavaScript('localStorage.clear();');
        view.current?.reload();
      },
    },
  });

  return (
    <>
      <WebCore
        ref={view}
        {...props}
        startScript={PROVIDER}
        onLoadStart={url => {
          leavePage();
          onLoadStart?.(url);
          if (!hasAccount || !BLOCKED_DAPPS[extractHostName(url)]) return;
          setBlocked(true);
        }}
        onLoadProgress={progress => {
          onLoadProgress?.(progress);
          injectProvider();
        }}
        onLoadEnd={url => {
          onLoadEnd?.(url);
          injectProvider();
        }}
        onRequest={(url, request) =>
          void answerPage(url, request, {
            getSignal: () => page.current.signal,
            isBlocked: () => isBlocked,
            tell,
            askForAccount: asked => mismatch.current?.ask(asked) ?? Promise.resolve(),
          })
        }
      />
      <ActiveAccountMisMatchModal ref={mismatch} />
      <BlockedDAppSheet ref={blockedSheet} onGotcha={() => requestInteractions(onBlocked)} />
    </>
  );
}
