/*
 * Answers a dApp that wants to connect and sign in with a single signature. `connectOrRefuse`
 * receives one callback that attempts the sign-in and one that rejects the request with a reason.
 * The attempt reads the current account and the pairing, reduces the dApp's chains to those that
 * work in the wallet, and has the engine obtain a signature for the reduced payload. It then
 * approves the request with that signature and stores the session under the topic that the
 * approval returned.
 */
import type { WalletKitTypes } from '@reown/walletkit';
import { buildAuthObject, getSdkError, populateAuthPayload } from '@walletconnect/utils';
import { setAppLoading, setChainsNotEnabledModal } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';
import appLabels from 'app/design-system/labels/appLabels';
import { showViewOnlyAddress } from 'app/wallets/ui/walletDialogs';
import { RPC_METHODS, SessionType } from 'kits/dapp';
import { canSign } from 'kits/wallet/WalletType';
import { getEngine } from '../engine';
import { sessionsManager } from '../sessionsManager';
import { readCaipChains, toCaipChain } from './caip';
import type { WalletClient } from './client';
import { connectOrRefuse, deliverApproval } from './connectOrRefuse';
import { getWorkingChainIds, nameInactiveChains, WC_SUPPORTED_METHODS } from './namespaces';
import { extractClientMetadata } from './peerMetadata';
import { getPairing } from './walletConnectSlice';
import { toIssuer } from './writeSignIn';

type Authentication = WalletKitTypes.SessionAuthenticate;

/** Connects a dApp and signs in to it in one step, if the user agrees. */
export const handleAuthentication = (
  client: WalletClient,
  authentication: Authentication,
): Promise<void> =>
  connectOrRefuse({
    client,
    pairingTopic: authentication.topic,
    connect: () => signIn(client, authentication),
    refuse: reason => client.rejectSessionAuthenticate({ id: authentication.id, reason }),
    failure: appLabels.walletConnect.failedToSignIn,
  });

/** Returns the reason if the dApp gets no signature. */
async function signIn(client: WalletClient, { id, topic, params, verifyContext }: Authentication) {
  const { requester, authPayload } = params;
  // Both account checks come before the first `await`, so without an account that can sign, no
  // metadata is extracted and no chains are compared.
  const { currentAccount } = store.getState().auth;
  if (!currentAccount) return getSdkError('USER_REJECTED');
  if (!canSign(currentAccount.type)) {
    showViewOnlyAddress();
    return getSdkError('USER_REJECTED');
  }
  const pairing = getPairing(topic);
  const clientMetadata = await extractClientMetadata(requester.metadata, verifyContext, pairing);
  store.dispatch(setAppLoading(false));

  const asked = readCaipChains(authPayload.chains);
  const working = getWorkingChainIds();
  // Keeps the dApp's order, so `chainId` below is its first chain that works here. If it asks for
  // 1 and 2020 and only 2020 works, the result is [2020].
  const chainIds = asked.filter(chainId => working.includes(chainId));
  const [chainId] = chainIds;
  if (chainId === undefined) {
    const chainNames = await nameInactiveChains(asked);
    const metadata = clientMetadata;
    store.dispatch(setChainsNotEnabledModal({ isVisible: true, chainNames, metadata }));
    return getSdkError('UNSUPPORTED_CHAINS');
  }
  const chains = chainIds.map(toCaipChain);
  const methods = WC_SUPPORTED_METHODS;
  // `chains` is set again: without a list of permissions (ReCap) in the payload, `populateAuthPayload` keeps all chains
  // that the dApp asked for.
  const request = { ...populateAuthPayload({ authPayload, chains, methods }), chains };

  const connectMethod = pairing.method;
  // The dApp gives seconds, while the engine's option and `Date.now()` below use milliseconds.
  const expiresAt = params.expiryTimestamp * 1000;
  const { result, error } = await getEngine().handleAdvanced({
    method: RPC_METHODS.AUTHENTICATE,
    params: [{ session: { connectMethod, wcRequiredChainIds: chainIds }, params: request }],
    options: { chainId, connectMethod, clientMetadata, wcSessionTopic: topic, expiresAt },
  });
  if (Date.now() >= expiresAt) {
    Toast.arise({ content: appLabels.walletConnect.requestTimeout, intent: 'danger' });
  }
  if (error) return error;
  // The issuer and the stored session both use this account from the engine's result, not the one
  // read from the store before the wait.
  const { account, signature } = result as { account: string; signature: string };

  const signed = { t: 'eip191', s: signature } as const;
  // Must get the same `request` that the engine had signed. With other chains or methods, the
  // signature wouldn't match the text that the dApp rebuilds.
  const auth = buildAuthObject(request, signed, toIssuer(request, account));
  const { session } = await deliverApproval(
    client.approveSessionAuthenticate({ id, auths: [auth] }),
  );
  // The dApp has its signature by now, so a missing session isn't a reason to refuse. There is
  // just nothing to store.
  if (!session) return undefined;
  const { name = '', url = '', icon } = clientMetadata;
  await sessionsManager.addSession({
    id: session.topic,
    type: SessionType.WALLET_CONNECT,
    accounts: [account],
    chainIds,
    metadata: { name, origin: url, icons: icon ? [icon] : [] },
    connectMethod,
    expiry: session.expiry,
  });
  return undefined;
}
