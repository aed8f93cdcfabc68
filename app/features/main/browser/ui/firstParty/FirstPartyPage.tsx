import { sessionsManager } from 'app/connections/sessionsManager';
import { useNavigation } from 'app/core/navigation/useNavigation';
import { useAppSelector } from 'app/core/store/hooks';
import { useForwardRef } from 'app/design-system/base/hooks';
import { WebView } from 'app/platform/webView';
import type { WebViewHandle, WebViewProps } from 'app/platform/webView/types';
import { selectAccountById } from 'app/wallets/state/selectWallets';
import { useCurrentAccount } from 'app/wallets/ui/useWallets';
import { isSameHost, readHost, type Session } from 'kits/dapp';
import { canSign } from 'kits/wallet/WalletType';
import { useEffect } from 'react';
import { toLinkAction } from '../../rules/firstPartyPages';
import { readPageMessage, WebCoreMessageType } from '../../rules/pageMessages';
import { usePageSession } from '../connection/useConnection';
import { ActiveAccountMisMatchModal } from '../page/ActiveAccountMisMatchModal';
import { PROVIDER, usePageBridge } from '../page/usePageBridge';
import { WebError } from '../page/WebError';
import { WebLoading } from '../page/WebLoading';

type FirstPartyPageProps = Pick<WebViewProps, 'ref' | 'uri' | 'title' | 'onScroll'>;

const renderLoading = () => <WebLoading />;

/** One of Kestrel's own pages, such as a quest. Its links open in the little browser, and never lead away from it. */
export function FirstPartyPage({ ref, uri, ...props }: FirstPartyPageProps) {
  const view = useForwardRef<WebViewHandle>(ref);
  const bridge = usePageBridge({ view, shownUrl: uri, isFirstParty: true });
  useFollowedAccount(usePageSession(uri));
  const navigation = useNavigation();

  const shouldLoad = (url: string): boolean => {
    const verdict = toLinkAction(url, uri);
    // The page stays loaded behind other screens, where its links mustn't cover what the user reads or types.
    if (verdict === 'open' && navigation.isFocused()) {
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
          // A form or a challenge may have led to another site. Its requests mustn't count as first-party.
          if (!isSameHost(readHost(message.url), readHost(uri))) return;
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

/** Switches a first-party page's session to the wallet's current account whenever another account becomes current. */
function useFollowedAccount(session?: Session): void {
  const account = useCurrentAccount();
  // While a wallet is being removed, its account is still the current one until another takes its place.
  const isHeld = useAppSelector(
    state => selectAccountById(state, account?.address ?? '') !== undefined,
  );
  useEffect(() => {
    if (!session || !account || !isHeld || !canSign(account.type)) return;
    if (session.accounts[0] === account.address) return;
    sessionsManager
      .updateSessionActiveAccount(session.id, account.address)
      .catch(error => Log.error('useFollowedAccount', error));
  }, [session, account, isHeld]);
}
