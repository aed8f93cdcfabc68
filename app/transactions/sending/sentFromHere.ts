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

/** An account on one network, where its transactions are counted by their nonces. */
export interface Sender {
  /** In lower case. */
  account: string;
  chainId: number;
  /** The network of the user's own that it is. */
  customNetworkId?: string;
}

/** The account that a request is to leave from, on the network that is asked now. */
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

/** Whether its record has gone because it wasn't sent. Most go since the server lists the transaction. */
export const wasRemovedUnsent = ({ sigId }: Pick<LocalActivity, 'sigId'>): boolean =>
  takenBack.has(sigId);

/** Puts a transaction into the account's list, before anybody else hears of it. */
export function recordActivity(activity: LocalActivity): void {
  takenBack.delete(activity.sigId);
  store.dispatch(addLocalActivity({ account: activity.ownerAddress ?? '', activity }));
}

/** Takes it back when it wasn't sent. */
export function forgetActivity({ ownerAddress = '', sigId }: LocalActivity): void {
  takenBack.add(sigId);
  store.dispatch(removeLocalActivities({ account: ownerAddress, sigIds: [sigId] }));
}

/** What this device has sent, the lowest nonce first. The server's records have taken the place of some. */
export const listSent = ({ account, chainId, customNetworkId }: Sender): SentActivity[] =>
  Object.values(listOfAccount(account))
    .filter((sent): sent is SentActivity => sent.nonce !== undefined)
    .filter(sent => sent.chainId === chainId && sent.customNetworkId === customNetworkId)
    .sort((a, b) => a.nonce - b.nonce);
