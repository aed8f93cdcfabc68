import { useSession } from 'app/connections/ui/useSession';
import type { WebViewHandle } from 'app/platform/webView/types';
import { readHost, SessionType } from 'kits/dapp';
import { type RefObject, useCallback, useEffect, useRef } from 'react';
import { SCRIPTS } from '../../injected/pageScripts';
import { toPostScript, type WalletEventMessage, WalletEventType } from '../../rules/pageMessages';
import type { AccountMismatchHandle } from './ActiveAccountMisMatchModal';
import { answerPage, findPageSession, type PageRequest } from './answerPage';

const { ACCOUNTS_CHANGED, CHAIN_CHANGED } = WalletEventType;

/** Lets a page find the wallet. It may run again in the same page. */
export const PROVIDER = `;if (window && !window.isInjected && !window.isWalletApp) {${SCRIPTS.InjectedProvider}}`;

interface Bridge {
  view: RefObject<WebViewHandle | null>;
  /** Of the page that is shown. */
  shownUrl: string;
  /** The wallet serves none of its pages. */
  isBlocked?: boolean;
  /** It is one of the maker's own. */
  isOwn?: boolean;
  onSessionDeleted?: () => void;
}

/** Connects a web view's page with the wallet: it is answered, and hears what becomes of its session. */
export function usePageBridge({
  view,
  shownUrl,
  isBlocked = false,
  isOwn = false,
  onSessionDeleted,
}: Bridge) {
  const mismatch = useRef<AccountMismatchHandle>(null);
  const page = useRef(new AbortController());
  const leavePage = useCallback(() => {
    page.current.abort();
    page.current = new AbortController();
  }, []);
  useEffect(() => leavePage, [leavePage]);

  const tell = (origin: string, message: WalletEventMessage) =>
    view.current?.injectJavaScript(toPostScript(message, origin));
  const tellShown = (message: WalletEventMessage) => {
    const origin = URL.parse(shownUrl)?.origin;
    if (origin && !isBlocked) tell(origin, message);
  };

  // The page's script drops what the page knows already.
  const tellAccounts = (data: string[] | undefined) => {
    if (data) tellShown({ isWalletEvent: true, type: ACCOUNTS_CHANGED, data });
  };
  const tellChain = ([data]: number[] = []) => {
    if (data) tellShown({ isWalletEvent: true, type: CHAIN_CHANGED, data });
  };

  const host = readHost(shownUrl);
  useSession({
    hostname: host,
    callbacks: {
      onSessionAdded({ type, accounts, chainIds }) {
        if (type !== SessionType.INJECTED) return;
        // First the network: by that the script knows a page that is only now connected.
        tellChain(chainIds);
        tellAccounts(accounts);
      },
      onSessionUpdated({ accounts, chainIds }) {
        if (!findPageSession(host)) return;
        tellAccounts(accounts);
        tellChain(chainIds);
      },
      onSessionDeleted() {
        tellAccounts([]);
        onSessionDeleted?.();
      },
    },
  });

  return {
    /** For the sheet that offers another account. */
    mismatch,
    /** What the page has asked is taken back. */
    leavePage,
    injectProvider: () => view.current?.injectJavaScript(PROVIDER),
    answer: (url: string, request: PageRequest) =>
      void answerPage(url, request, {
        isOwn,
        isBlocked,
        signal: page.current.signal,
        tell,
        askForAccount: asked => mismatch.current?.ask(asked) ?? Promise.resolve(),
      }),
  };
}
