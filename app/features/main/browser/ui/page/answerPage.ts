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

/** As what the maker's own pages ask. Others say themselves what they are called. */
const OWN_NAME = 'Discovery';

/** As the page has written it. */
export type PageRequest = Omit<RpcRequest, 'method'> & { method?: unknown };

/** The web view whose page asks. */
export interface PageView {
  /** Whether it shows one of the maker's own pages. */
  isOwn: boolean;
  /** Whether the wallet serves none of its pages. */
  isBlocked: boolean;
  /** Aborted when the page that asks has gone. */
  signal: AbortSignal;
  /** Reaches the page of that origin only. One that has come after it hears nothing. */
  tell(origin: string, message: WalletEventMessage): void;
  askForAccount: AccountMismatchHandle['ask'];
}

/** Serves what a page asks for. It gets one answer, whatever happens. */
export async function answerPage(
  url: string,
  { method, ...rest }: PageRequest,
  view: PageView,
): Promise<void> {
  // The engine serves no method without a name, and says so.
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
  const { isOwn, isBlocked, signal } = view;
  if (isBlocked) return refuse(request, 4100, 'Unauthorized');
  const { method } = request;
  if (!isOwn && selectIsViewOnly(store.getState())) {
    // Pages read on and on: nobody could leave one that brings this up each time.
    if (NEED_SCAN_JSON_RPC_METHODS.includes(method)) showViewOnlyAddress();
    return refuse(request, 4100, 'Unauthorized');
  }
  // At a start a page may be there before the stored sessions, which say on which chain it works.
  await sessionsManager.init().catch(error => Log.error('answerPage', error));
  const host = readHost(url);
  const scan = NEED_SCAN_JSON_RPC_METHODS.includes(method) ? await scanOnce(url) : undefined;
  const site = getSiteMetadata(url);
  const session = findPageSession(host);
  const chainId = session?.chainIds[0] ?? chooseChain(isOwn ? undefined : scan?.trustedLevel);
  const needsApproval = NEED_APPROVAL_METHODS.includes(method);
  if (needsApproval && session) await askForAccount(request, session, view);

  const answer = await getEngine().handleAdvanced({
    ...request,
    options: {
      chainId,
      connectMethod: ConnectMethod.INJECTED,
      signal,
      clientMetadata: {
        // Scans and analytics get it too.
        url: toPublicAddress(url),
        name: isOwn ? OWN_NAME : (site?.name ?? ''),
        icon: site?.logoUrl,
        trustedLevel: scan?.trustedLevel,
        verificationData: scan?.metadata,
      },
    },
  });
  if (isOwn) return answer;
  trackJsonRpcResponse(method, answer, host);
  // What a site does that the user hasn't connected, or has left, is none of the user's failures.
  const { error } = answer;
  const isUntold = method !== RPC_METHODS.SEND_TRANSACTION || isRefusal(error);
  if (needsApproval && session && error && isUntold && !signal.aborted) handleRequestError(error);
  return answer;
}

/** A page has no part in the sessions of peers that give its host as theirs. */
export const findPageSession = (host: string): Session | undefined =>
  sessionsManager.getSessionsByHostname(host).find(({ type }) => type === SessionType.INJECTED);

const HOME_LEVELS: (TrustedLevel | undefined)[] = [TrustedLevel.INTERNAL, TrustedLevel.PARTNER];

const chooseChain = (level: TrustedLevel | undefined): number => {
  const current = selectCurrentChainConfig(store.getState())?.chainId;
  return HOME_LEVELS.includes(level) || !current ? ChainId.KESTREL : current;
};

/** Offers the account that the page means, when it may use it and another is the current one. */
async function askForAccount(request: RpcRequest, session: Session, view: PageView) {
  const address = extractAddressFromRpcRequest(request);
  if (typeof address !== 'string' || !session.mayUse(address)) return;
  if (address.toLowerCase() === store.getState().auth.currentAccount?.address) return;
  const metadata = getSiteMetadata(session.metadata.origin);
  await view.askForAccount({ address, metadata, signal: view.signal });
}

const scans = new Map<string, Promise<SiteScanResult | undefined>>();

/** However much a page asks for at once, its address is looked at once. */
function scanOnce(url: string): Promise<SiteScanResult | undefined> {
  const scan = scans.get(url) ?? scanWithTDS(url).finally(() => scans.delete(url));
  scans.set(url, scan);
  return scan;
}

/** By these the engine refuses a payment unasked. Whoever sends one tells of its other failures. */
const REFUSALS = [4100, 4902, -32_602];
const isRefusal = (error: RpcAnswer['error']) => error && REFUSALS.includes(error.code);
