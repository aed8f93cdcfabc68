import { useSession } from 'app/connections/ui/useSession';
import type { WebViewHandle } from 'app/platform/webView/types';
import { readHost, SessionType } from 'kits/dapp';
import { type RefObject, useCallback, useEffect, useRef } from 'react';
import { SCRIPTS } from '../../injected/pageScripts';
import { toPostScript, type WalletEventMessage, WalletEventType } from '../../rules/pageMessages';
import type { AccountMismatchHandle } from './ActiveAccountMisMatchModal';
import { answerPage, findPageSession, type PageRequest } from './answerPage';

const { ACCOUNTS_CHANGED, CHAIN_CHANGED } = WalletEventType;

/** The script that installs the wallet's provider. It may run several times in the same page. */
export const PROVIDER = `;if (window && !window.isInjected && !window.isWalletApp) {${SCRIPTS.InjectedProvider}}`;

interface Bridge {
  view: RefObject<WebViewHandle | null>;
  shownUrl: string;
  /** Whether all requests of its pages are refused. */
  isBlocked?: boolean;
  /** Whether it shows one of Kestrel's own pages, such as a quest. */
  isFirstParty?: boolean;
  onSessionDeleted?: () => void;
}

/** Connects a web view's page with the wallet: answers its requests, and posts changes of its session. */
export function usePageBridge({
  view,
  shownUrl,
  isBlocked = false,
  isFirstParty = false,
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

  // The same value may be posted several times: the injected script fires an event only if the value is new to the
  // page.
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
        // The network comes first: while the injected script knows no accounts, the first network causes no
        // `chainChanged`.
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
    /** The ref of `ActiveAccountMisMatchModal`. */
    mismatch,
    /** Aborts the requests of the page that is being left. */
    leavePage,
    injectProvider: () => view.current?.injectJavaScript(PROVIDER),
    answer: (url: string, request: PageRequest) =>
      void answerPage(url, request, {
        isFirstParty,
        isBlocked,
        signal: page.current.signal,
        tell,
        askForAccount: asked => mismatch.current?.ask(asked) ?? Promise.resolve(),
      }),
  };
}
