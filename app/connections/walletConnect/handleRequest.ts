import type { WalletKitTypes } from '@reown/walletkit';
import { getSdkError } from '@walletconnect/utils';
import { setAppLoading, setChainsNotEnabledModal } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';
import { selectIsViewOnly } from 'app/core/store/selectIsViewOnly';
import appLabels from 'app/design-system/labels/appLabels';
import { sleepAsync } from 'app/design-system/time/waiting';
import { showViewOnlyAddress } from 'app/wallets/ui/walletDialogs';
import { ConnectMethod, NEED_APPROVAL_METHODS, readHost, unknownChain } from 'kits/dapp';
import { waitAtMost } from 'kits/waitAtMost';
import { getEngine } from '../engine';
import { sessionsManager } from '../sessionsManager';
import type { SiteMetadata } from '../siteScanApi';
import { trackJsonRpcResponse } from '../trackTransactions';
import { type Answer, answers } from './answers';
import { readCaipChains } from './caip';
import type { WalletClient } from './client';
import { INITIAL_DATA_METHOD, nameInactiveChains } from './namespaces';
import { getClientMetadata } from './peerMetadata';
import { returnToPreviousApp } from './returnToPreviousApp';
import { setIsOpenedFromDeepLink } from './walletConnectSlice';

type Request = WalletKitTypes.SessionRequest;

const label = appLabels.walletConnect;
const fail = (message: string, code = -32_000): Answer => ({ error: { code, message } });

/**
 * Serves a connected dApp's request. The dApp gets one answer, even if something fails. It gets none only if the stored
 * answers can't be read, since its request may have been answered before.
 */
export async function handleRequest(client: WalletClient, request: Request): Promise<void> {
  const session = sessionsManager.getSession(request.topic);
  const isAsked = client
    .getPendingSessionRequests()
    .some(({ id, topic }) => id === request.id && topic === request.topic);
  // While the request waited for its turn, the dApp disconnected or the request expired.
  if (!isAsked) return void store.dispatch(setAppLoading(false));
  const isSilent = request.params.request.method === INITIAL_DATA_METHOD || isViewOnly();
  const answer = (await answers.find(request)) ?? (await findAnswer(client, request));
  answers.markGiven(request);
  store.dispatch(setAppLoading(false));
  // Not awaited: the relay may be unreachable for a while, which mustn't delay the next request.
  const delivery = deliver(client, request, answer);
  if (session && !isSilent && store.getState().walletConnect.isOpenedFromDeepLink) {
    // Delivers first: once another app is in front, the system may suspend this one.
    await waitAtMost(LONGEST_DELIVERY_MS, delivery);
    await returnToPreviousApp(session);
  }
}

const LONGEST_DELIVERY_MS = 3000;

async function findAnswer(client: WalletClient, request: Request): Promise<Answer> {
  let answer: Answer;
  try {
    answer = isViewOnly() ? refuseViewOnly() : await serve(client, request);
  } catch (error) {
    Log.error('handleRequest', error);
    Toast.arise({ content: label.failed, intent: 'danger' });
    answer = fail((error as Error).message || label.failed);
  }
  if (Date.now() >= getEnd(request)) {
    Toast.arise({ content: label.requestTimeout, intent: 'danger' });
  }
  // If this fails, a payment still has the answer that `noteSending` stored.
  await answers.keep(request, answer).catch(error => Log.error('answers', error));
  return answer;
}

async function serve(client: WalletClient, request: Request): Promise<Answer> {
  const { topic, params, verifyContext } = request;
  const { method } = params.request;
  const clientMetadata = await getClientMetadata(client, topic, verifyContext);
  store.dispatch(setAppLoading(false));
  if (!clientMetadata) {
    Toast.arise({ content: label.unknownPeer, intent: 'danger' });
    return fail('Client metadata not found');
  }
  const [chainId = 0] = readCaipChains([params.chainId]);
  if (method === INITIAL_DATA_METHOD) return tellAccount(topic, chainId);
  if (!NEED_APPROVAL_METHODS.includes(method)) {
    return fail(getSdkError('UNSUPPORTED_METHODS').message);
  }
  const answer = await getEngine().handleAdvanced({
    method,
    params: params.request.params,
    options: {
      chainId,
      connectMethod: ConnectMethod.QR_CODE,
      clientMetadata,
      wcSessionTopic: topic,
      expiresAt: getEnd(request),
      beforeSending: () => noteSending(request),
    },
  });
  trackJsonRpcResponse(method, answer, readHost(clientMetadata.url));
  if (answer.error?.code === unknownChain().code) await explainRefusal(chainId, clientMetadata);
  return answer.error ? { error: answer.error } : { result: answer.result };
}

/** Shows where to switch on the network that the dApp needs, if the wallet has it. */
async function explainRefusal(chainId: number, metadata: SiteMetadata): Promise<void> {
  const chainNames = await nameInactiveChains([chainId]);
  if (chainNames.length === 0) return;
  store.dispatch(setChainsNotEnabledModal({ isVisible: true, chainNames, metadata }));
  // Returning to the dApp's app now would hide the sheet.
  store.dispatch(setIsOpenedFromDeepLink(false));
}

/**
 * Stores a preliminary answer before a transaction is sent. If the app closes before the network responds, the user
 * isn't asked to pay again. If the answer can't be stored, this throws, and nothing is sent.
 */
async function noteSending(request: Request): Promise<void> {
  try {
    await answers.keep(request, fail(label.interrupted));
  } catch (error) {
    Toast.arise({ content: label.notStored, intent: 'danger' });
    throw error;
  }
}

/** Returns the current account, or the session's first one if the dApp may not know the current one. */
function tellAccount(topic: string, chainId: number): Answer {
  const current = store.getState().auth.currentAccount?.address ?? '';
  const session = sessionsManager.getSession(topic);
  const account = session?.mayUse(current) ? current : session?.accounts[0];
  return account ? { result: { account, chainId: String(chainId) } } : fail('Unauthorized', 4100);
}

const isViewOnly = () => selectIsViewOnly(store.getState());

function refuseViewOnly(): Answer {
  showViewOnlyAddress();
  return fail('Unauthorized', 4100);
}

const USUAL_TIME_MS = 300_000;

/**
 * When the dApp stops waiting, in milliseconds since the epoch. By default that is 5 minutes after the request was
 * made. A request's id begins with the time when it was made.
 */
const getEnd = ({ id, params }: Request): number => {
  const { expiryTimestamp } = params.request;
  return typeof expiryTimestamp === 'number'
    ? expiryTimestamp * 1000
    : Math.floor(Number(id) / 1000) + USUAL_TIME_MS;
};

const PAUSE_MS = 3000;

/** Sends the answer to the dApp. Retries until the session has ended or the request has expired. */
async function deliver(client: WalletClient, request: Request, answer: Answer): Promise<void> {
  const { id, topic } = request;
  const response = { id, jsonrpc: '2.0', ...answer } as Parameters<
    WalletClient['respondSessionRequest']
  >[0]['response'];
  for (;;) {
    try {
      await client.respondSessionRequest({ topic, response });
      break;
    } catch (error) {
      Log.error('respondSessionRequest', error);
      if (!client.getActiveSessions()[topic] || Date.now() >= getEnd(request)) break;
      await sleepAsync(PAUSE_MS);
    }
  }
  await answers.drop(request);
}
