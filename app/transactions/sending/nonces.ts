import { getCustomNetwork, getProvider } from 'app/chains/providers/getProvider';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { store } from 'app/core/store/access';
import { timeOutAsync } from 'app/design-system/time/waiting';
import { ChainUnavailableError } from 'kits/chains';
import type { NodeProvider } from 'kits/chains/NodeProvider';
import { getAccountLocalActivity, type LocalActivity } from '../activity/localActivitiesSlice';
import type { CompleteTxRequest, TxRequest } from '../requests/TxRequest';
import { handInAgain } from './handInAgain';

/** Somebody waits, and a silent chain takes many seconds for each question. */
const ANSWER_LIMIT = { timeOut: 2000 };

type Sender = Pick<TxRequest, 'chainId' | 'from'>;

/**
 * While a transaction is being read, another one of the account may leave with the nonce that was meant for it: from
 * here, or from another device with the same phrase. It would then be refused, or take the place of the other. Not
 * for a nonce that somebody chose.
 */
export async function renewNonce(request: CompleteTxRequest): Promise<CompleteTxRequest> {
  // If that one has arrived after all, a later nonce would pay twice.
  if (hasNonceOfNeverLeft(request)) return request;
  const provider = await getProvider(request).load();
  if (!(await letWaitingGo(request, provider))) {
    return { ...request, nonce: Math.max(request.nonce, countSent(request)) };
  }
  const asking = provider.getTransactionCount(request.from, 'pending');
  const count = provider.hasSent(request)
    ? await asking.catch(() => countSent(request))
    : await timeOutAsync([asking.catch(() => 0)], undefined, ANSWER_LIMIT);
  return { ...request, nonce: Math.max(request.nonce, count ?? 0) };
}

/** The next nonce of an account, once those that wait have gone. Rejects while the chain can't be asked. */
export async function findNonce(sender: Sender): Promise<number> {
  const provider = await getProvider(sender).load();
  const afterWaiting = (await letWaitingGo(sender, provider)) ? 0 : countSent(sender);
  return Math.max(afterWaiting, await provider.getTransactionCount(sender.from, 'pending'));
}

/** Whether this nonce is that of a payment that was told to have never left. */
export const hasNonceOfNeverLeft = (request: TxRequest): boolean =>
  listSent(request).some(sent => sent.hasNeverLeft && sent.nonce === request.nonce);

/** Whether this device has sent another one with this nonce, which is to be replaced. */
export const isReplacement = (request: TxRequest): boolean =>
  listSent(request).some(
    sent => sent.receiptStatus === 'processing' && sent.nonce === request.nonce,
  );

/** The nonce after those that this device knows to be taken. */
const countSent = (sender: Sender): number =>
  Math.max(
    ...listSent(sender).map(({ nonce = -1, hasNeverLeft: isFree }) => (isFree ? 0 : nonce + 1)),
  );

/** What this device has sent for the account on the same network. */
function listSent({ chainId, from }: Sender): LocalActivity[] {
  const network = getCustomNetwork(chainId);
  const networkId = network && getChainConfigId(network);
  const { items } = store.getState().localActivities;
  return Object.values(getAccountLocalActivity(items, from.toLowerCase())?.data ?? {}).filter(
    sent => sent.chainId === chainId && sent.customNetworkId === networkId,
  );
}

/**
 * The chain gives the nonce of a payment that it doesn't know to the next one. So that goes first. Tells whether the
 * chain answers.
 */
async function letWaitingGo(sender: Sender, provider: NodeProvider): Promise<boolean> {
  const { from } = sender;
  const underWay = listSent(sender)
    .filter(({ receiptStatus }) => receiptStatus === 'processing')
    .sort((a, b) => (a.nonce ?? 0) - (b.nonce ?? 0));
  for (const { sigId, txHash: hash, nonce } of underWay) {
    if (nonce === undefined) continue;
    try {
      const going = handInAgain({ sigId, hash, from, nonce }, provider);
      if ((await timeOutAsync([going], undefined, ANSWER_LIMIT)) === undefined) return false;
    } catch (error) {
      if (error instanceof ChainUnavailableError) return false;
    }
  }
  return true;
}
