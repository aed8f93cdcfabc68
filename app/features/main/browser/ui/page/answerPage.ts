import { selectCurrentChainConfig } from 'app/chains/state/selectChains';
import { getEngine } from 'app/connections/engine';
import { sessionsManager } from 'app/connections/sessionsManager';
import { type SiteScanResult, scanWithTDS, TrustedLevel } from 'app/connections/siteScanApi';
import { trackJsonRpcResponse } from 'app/connections/trackTransactions';
import { store } from 'app/core/store/access';
import { selectIsViewOnly } from 'app/core/store/selectIsViewOnly';
import { handleRequestError } from 'app/transactions/sending/handleRequestError';
import { showViewOnlyAddress } from 'app/wallets/ui/walletDialogs';
import { ChainId } from 'kits/chains';
import {
  ConnectMethod,
  NEED_APPROVAL_METHODS,
  RPC_METHODS,
  type RpcAnswer,
  type RpcRequest,
  readHost,
  type Session,
  SessionType,
} from 'kits/dapp';
import {
  extractAddressFromRpcRequest,
  NEED_SCAN_JSON_RPC_METHODS,
  type WalletEventMessage,
  WalletEventType,
} from '../../rules/pageMessages';
import { toPublicAddress } from '../../rules/uris';
import { getSiteMetadata } from '../../state/siteMetadata';
import type { AccountMismatchHandle } from './ActiveAccountMisMatchModal';

/** The name that prompts show for requests of Kestrel's own pages. For other sites, they show the page's title. */
const FIRST_PARTY_NAME = 'Discovery';

/** A request as the page has sent it, unchecked. */
export type PageRequest = Omit<RpcRequest, 'method'> & { method?: unknown };

/** The web view that a request comes from. */
export interface PageView {
  /** Whether it shows one of Kestrel's own pages, such as a quest. */
  isFirstParty: boolean;
  /** Whether all its requests are refused. */
  isBlocked: boolean;
  /** Aborted when the page that asks has gone. */
  signal: AbortSignal;
  /** Posts a message to the page if it still has this origin. Another page in its place doesn't get it. */
  tell(origin: string, message: WalletEventMessage): void;
  askForAccount: AccountMismatchHandle['ask'];
}

/** Handles a page's request, and posts exactly one response, even after an error. */
export async function answerPage(
  url: string,
  { method, ...rest }: PageRequest,
  view: PageView,
): Promise<void> {
  // An invalid method becomes an empty name, which is refused like any unknown method.
  const request = { ...rest, method: typeof method === 'string' ? method : '' };
  let answer: RpcAnswer;
  try {
    answer = await serve(url, request, view);
  } catch (error) {
    Log.error('Explorer onNativeMessage error:', error);
    answer = refuse(request, -32_603, 'Internal error');
  }
  view.tell(new URL(url).origin, {
    isWalletEvent: true,
    type: WalletEventType.JSON_RPC_RESPONSE,
    data: answer,
  });
}

const refuse = ({ id }: RpcRequest, code: number, message: string): RpcAnswer => ({
  id,
  jsonrpc: '2.0',
  error: { code, message },
});

async function serve(url: string, request: RpcRequest, view: PageView): Promise<RpcAnswer> {
  const { isFirstParty, isBlocked, signal } = view;
  if (isBlocked) return refuse(request, 4100, 'Unauthorized');
  const { method } = request;
  if (!isFirstParty && selectIsViewOnly(store.getState())) {
    // Not for reads: pages send them all the time, and the user couldn't leave a page that shows this dialog each time.
    if (NEED_SCAN_JSON_RPC_METHODS.includes(method)) showViewOnlyAddress();
    return refuse(request, 4100, 'Unauthorized');
  }
  // After the app's start, a page may send requests before the stored sessions are loaded. They determine the page's
  // network.
  await sessionsManager.init().catch(error => Log.error('answerPage', error));
  const host = readHost(url);
  // Without the query and the hash, because scans and analytics get this URL.
  const publicUrl = toPublicAddress(url);
  const scan = NEED_SCAN_JSON_RPC_METHODS.includes(method) ? await scanOnce(publicUrl) : undefined;
  const site = getSiteMetadata(url);
  const session = findPageSession(host);
  const chainId =
    session?.chainIds[0] ?? chooseChain(isFirstParty ? undefined : scan?.trustedLevel);
  const needsApproval = NEED_APPROVAL_METHODS.includes(method);
  if (needsApproval && session) await askForAccount(request, session, view);

  const answer = await getEngine().handleAdvanced({
    ...request,
    options: {
      chainId,
      connectMethod: ConnectMethod.INJECTED,
      signal,
      clientMetadata: {
        url: publicUrl,
        name: isFirstParty ? FIRST_PARTY_NAME : (site?.name ?? ''),
        icon: site?.logoUrl,
        trustedLevel: scan?.trustedLevel,
        verificationData: scan?.metadata,
      },
    },
  });
  if (isFirstParty) return answer;
  trackJsonRpcResponse(method, answer, host);
  // Errors are shown only for sites that the user has connected and not left.
  const { error } = answer;
  const isUntold = method !== RPC_METHODS.SEND_TRANSACTION || isRefusal(error);
  if (needsApproval && session && error && isUntold && !signal.aborted) handleRequestError(error);
  return answer;
}

/** The page's own session. Sessions of dApps on other devices don't count: they may claim the page's host. */
export const findPageSession = (host: string): Session | undefined =>
  sessionsManager.getSessionsByHostname(host).find(({ type }) => type === SessionType.INJECTED);

const HOME_LEVELS: (TrustedLevel | undefined)[] = [TrustedLevel.INTERNAL, TrustedLevel.PARTNER];

const chooseChain = (level: TrustedLevel | undefined): number => {
  const current = selectCurrentChainConfig(store.getState())?.chainId;
  return HOME_LEVELS.includes(level) || !current ? ChainId.KESTREL : current;
};

/** Offers to switch to the account that a request names, if the page may use it and it isn't the current one. */
async function askForAccount(request: RpcRequest, session: Session, view: PageView) {
  const address = extractAddressFromRpcRequest(request);
  if (typeof address !== 'string' || !session.mayUse(address)) return;
  if (address.toLowerCase() === store.getState().auth.currentAccount?.address) return;
  const metadata = getSiteMetadata(session.metadata.origin);
  await view.askForAccount({ address, metadata, signal: view.signal });
}

const scans = new Map<string, Promise<SiteScanResult | undefined>>();

/** Scans a URL only once for all requests that arrive at the same time. */
function scanOnce(url: string): Promise<SiteScanResult | undefined> {
  const scan = scans.get(url) ?? scanWithTDS(url).finally(() => scans.delete(url));
  scans.set(url, scan);
  return scan;
}

/**
 * The codes with which the engine refuses a transaction before the user is asked. Later errors of a transaction are
 * shown by `sendForSite`.
 */
const REFUSALS = [4100, 4902, -32_602];
const isRefusal = (error: RpcAnswer['error']) => error && REFUSALS.includes(error.code);
