import { getCustomNetwork } from 'app/chains/providers/getProvider';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { store } from 'app/core/store/access';
import {
  addLocalActivity,
  getAccountLocalActivity,
  type LocalActivity,
  removeLocalActivities,
  type SentActivity,
} from '../activity/localActivitiesSlice';
import type { TxRequest } from '../requests/TxRequest';

/** An account on one network. Each has its own sequence of nonces. */
export interface Sender {
  /** In lower case. */
  account: string;
  chainId: number;
  /** Set if the network is a custom one. */
  customNetworkId?: string;
}

/** The sender of a request, on the network that is selected now. */
export function findSender({ chainId, from }: Pick<TxRequest, 'chainId' | 'from'>): Sender {
  const network = getCustomNetwork(chainId);
  const customNetworkId = network && getChainConfigId(network);
  return { account: from.toLowerCase(), chainId, customNetworkId };
}

export const toSender = (activity: LocalActivity): Sender => ({
  account: activity.ownerAddress?.toLowerCase() ?? '',
  chainId: activity.chainId,
  customNetworkId: activity.customNetworkId,
});

export const readSent = ({
  ownerAddress = '',
  sigId,
}: Pick<LocalActivity, 'ownerAddress' | 'sigId'>): LocalActivity | undefined =>
  listOfAccount(ownerAddress.toLowerCase())[sigId];

const listOfAccount = (account: string) =>
  getAccountLocalActivity(store.getState().localActivities.items, account)?.data ?? {};

const takenBack = new Set<string>();

/**
 * Whether the record was removed because the transaction wasn't sent. Most records are removed because the server lists
 * the transaction.
 */
export const wasRemovedUnsent = ({ sigId }: Pick<LocalActivity, 'sigId'>): boolean =>
  takenBack.has(sigId);

/** Adds a transaction to the account's activity, or replaces its record there. */
export function recordActivity(activity: LocalActivity): void {
  takenBack.delete(activity.sigId);
  store.dispatch(addLocalActivity({ account: activity.ownerAddress ?? '', activity }));
}

/** Removes the record of a transaction that wasn't sent. */
export function forgetActivity({ ownerAddress = '', sigId }: LocalActivity): void {
  takenBack.add(sigId);
  store.dispatch(removeLocalActivities({ account: ownerAddress, sigIds: [sigId] }));
}

/** The transactions that this device has sent, the lowest nonce first. Those that the server lists may be missing. */
export const listSent = ({ account, chainId, customNetworkId }: Sender): SentActivity[] =>
  Object.values(listOfAccount(account))
    .filter((sent): sent is SentActivity => sent.nonce !== undefined)
    .filter(sent => sent.chainId === chainId && sent.customNetworkId === customNetworkId)
    .sort((a, b) => a.nonce - b.nonce);
