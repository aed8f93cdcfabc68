/*
 * Shows a first-party page in a web view and connects it to the wallet. The provider script goes
 * in at the start, and JSON-RPC messages from the page pass through the bridge, which also drives
 * the account mismatch sheet. Meanwhile the page's session is kept on the wallet's current
 * account. Link decisions are left to `judgeLink`, with the page's own `uri` as the reference.
 */
import { sessionsManager } from 'app/connections/sessionsManager';
import { ActiveAccountMisMatchModal } from 'app/connections/ui/ActiveAccountMisMatchModal';
import { useForwardRef } from 'app/design-system/base/hooks';
import { WebView } from 'app/platform/webView';
import type { WebViewHandle, WebViewProps } from 'app/platform/webView/types';
import { useCurrentAccount } from 'app/wallets/ui/useWallets';
import type { Session } from 'kits/dapp';
import { WalletType } from 'kits/wallet/WalletType';
import { useEffect } from 'react';
import { judgeLink } from '../../rules/ownPages';
import { readPageMessage, WebCoreMessageType } from '../../rules/pageMessages';
import { usePageSession } from '../connection/useConnection';
import { PROVIDER, usePageBridge } from '../page/usePageBridge';
import { WebError } from '../page/WebError';
import { WebLoading } from '../page/WebLoading';

type DAppWebViewProps = Pick<WebViewProps, 'ref' | 'uri' | 'title' | 'onScroll'>;

const renderLoading = () => <WebLoading />;

/** One of the maker's own pages. It stays where it is: its links open in the little browser. */
export function DAppWebView({ ref, uri, ...props }: DAppWebViewProps) {
  const view = useForwardRef<WebViewHandle>(ref);
  const bridge = usePageBridge({ view, shownUrl: uri, clientName: 'Discovery' });
  useFollowedAccount(usePageSession(uri));

  // The result tells the web view whether to load the URL itself. An 'open' verdict hands it to
  // the little browser and returns false; a verdict other than 'open' or 'load' is simply dropped.
  const shouldLoad = (url: string): boolean => {
    const verdict = judgeLink(url, uri);
    if (verdict === 'open') {
      LittleBrowser.open(url, { sessionRequired: true, minimizeable: true });
    }
    return verdict === 'load';
  };
  return (
    <>
      <WebView
        ref={view}
        uri={uri}
        {...props}
        startScript={PROVIDER}
        shouldLoad={shouldLoad}
        renderLoading={renderLoading}
        renderError={failure => <WebError {...failure} onReload={() => view.current?.reload()} />}
        onLoadStart={bridge.leavePage}
        onLoadProgress={bridge.injectProvider}
        onMessage={message => {
          // Messages that can't be read, or are of another type, are ignored. The answer is tied
          // to the URL that the web view reports with the message.
          const told = readPageMessage(message);
          if (told?.type === WebCoreMessageType.JsonRpcRequest) {
            bridge.answer(message.url, told.payload);
          }
        }}
      />
      <ActiveAccountMisMatchModal ref={bridge.mismatch} />
    </>
  );
}

/** The maker's pages always work with the wallet's current account. */
function useFollowedAccount(session?: Session): void {
  const account = useCurrentAccount();
  useEffect(() => {
    // Nothing to do without a session or an account. Accounts of type `ADDRESS` are never made
    // active here, so the session keeps the account it had.
    if (!session || !account || account.type === WalletType.ADDRESS) return;
    // The first account counts as the active one. With ['0xa'] and current 0xb, the update yields
    // ['0xb', '0xa']; when the changed session runs this effect again, the check ends it.
    if (session.accounts[0] === account.address) return;
    sessionsManager
      .updateSessionActiveAccount(session.id, account.address)
      .catch(error => Log.error('useFollowedAccount', error));
  }, [session, account]);
}
