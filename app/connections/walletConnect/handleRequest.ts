import type { WalletKitTypes } from '@reown/walletkit';
import { getSdkError } from '@walletconnect/utils';
import { setAppLoading, setChainsNotEnabledModal } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';
import { selectIsViewOnly } from 'app/core/store/selectIsViewOnly';
import appLabels from 'app/design-system/labels/appLabels';
import { sleepAsync, timeOutAsync } from 'app/design-system/time/waiting';
import { showViewOnlyAddress } from 'app/wallets/ui/walletDialogs';
import { ConnectMethod, NEED_APPROVAL_METHODS, readHost, unknownChain } from 'kits/dapp';
import { getEngine } from '../engine';
import { sessionsManager } from '../sessionsManager';
import type { SiteMetadata } from '../siteScanApi';
import { trackJsonRpcResponse } from '../trackTransactions';
import { type Answer, answers } from './answers';
import { readCaipChains } from './caip';
import type { WalletClient } from './client';
import { INITIAL_DATA, nameInactiveChains } from './namespaces';
import { getClientMetadata } from './peerMetadata';
import { returnToPreviousApp } from './returnToPreviousApp';
import { setIsOpenedFromDeepLink } from './walletConnectSlice';

type Request = WalletKitTypes.SessionRequest;

const label = appLabels.walletConnect;
const fail = (message: string, code = -32_000): Answer => ({ error: { code, message } });

/** Serves what a connected dApp asks for. It gets one answer, whatever happens. */
export async function handleRequest(client: WalletClient, request: Request): Promise<void> {
  const session = sessionsManager.getSession(request.topic);
  const isAsked = client
    .getPendingSessionRequests()
    .some(({ id, topic }) => id === request.id && topic === request.topic);
  // While it waited for its turn the dApp has left, or waits no more.
  if (!isAsked) return void store.dispatch(setAppLoading(false));
  const isSilent = request.params.request.method === INITIAL_DATA || isViewOnly();
  const answer = (await answers.find(request)) ?? (await findAnswer(client, request));
  answers.markGiven(request);
  store.dispatch(setAppLoading(false));
  // The relay may be away for a while, which must not hold up the next request.
  const delivery = deliver(client, request, answer);
  if (session && !isSilent && store.getState().walletConnect.isOpenedFromDeepLink) {
    // Once another app is in front, the system may stop this one.
    await timeOutAsync([delivery], undefined, { timeOut: LONGEST_DELIVERY_MS });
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
  // A payment has its note already, so that this one can do without.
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
  if (method === INITIAL_DATA) return tellAccount(topic, chainId);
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

/** Leads to where the dApp's network is switched on, if the wallet has it. */
async function explainRefusal(chainId: number, metadata: SiteMetadata): Promise<void> {
  const chainNames = await nameInactiveChains([chainId]);
  if (chainNames.length === 0) return;
  store.dispatch(setChainsNotEnabledModal({ isVisible: true, chainNames, metadata }));
  // Going back to the dApp's app now would cover it.
  store.dispatch(setIsOpenedFromDeepLink(false));
}

/** Should the app end before the network answers, nobody is asked to pay again. Without the note nothing is sent. */
async function noteSending(request: Request): Promise<void> {
  try {
    await answers.keep(request, fail(label.interrupted));
  } catch (error) {
    Toast.arise({ content: label.notStored, intent: 'danger' });
    throw error;
  }
}

/** The current account, unless the dApp isn't to know it. */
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

/** When the dApp stops waiting. Its request's id begins with the time at which it was made. */
const getEnd = ({ id, params }: Request): number => {
  const { expiryTimestamp } = params.request;
  return typeof expiryTimestamp === 'number'
    ? expiryTimestamp * 1000
    : Math.floor(Number(id) / 1000) + USUAL_TIME_MS;
};

const PAUSE_MS = 3000;

/** Brings the answer to the dApp as soon as there is a way. */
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
