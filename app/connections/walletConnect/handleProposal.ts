/*
 * Takes a dApp's connection proposal from its arrival to a stored session or a refusal. A proposal
 * that came by a link from another app may first be moved to the wallet's own browser, which ends
 * the handling here without a reason. Otherwise the proposal is validated, compared with the
 * wallet's networks and queued for the user's decision. What the user granted is turned into
 * namespaces, sent to the dApp and saved. Each check that fails returns its reason, which
 * `connectOrRefuse` can pass to the `refuse` callback.
 */
import type { WalletKitTypes } from '@reown/walletkit';
import {
  buildApprovedNamespaces,
  getChainsFromRequiredNamespaces,
  getSdkError,
  isConformingNamespaces,
  isValidRequiredNamespaces,
} from '@walletconnect/utils';
import { setAppLoading, setChainsNotEnabledModal } from 'app/core/app/appSlice';
import { openInAppBrowser } from 'app/core/links/openLinks';
import { store } from 'app/core/store/access';
import appLabels from 'app/design-system/labels/appLabels';
import { sleepAsync } from 'app/design-system/time/waiting';
import { ActionType, ConnectMethod, SessionType } from 'kits/dapp';
import { actionQueue } from '../actionQueue';
import { sessionsManager } from '../sessionsManager';
import { siteScanApi } from '../siteScanApi';
import { readCaipChains } from './caip';
import type { WalletClient } from './client';
import { connectOrRefuse, deliverApproval } from './connectOrRefuse';
import { getSupportedNamespaces, getWorkingChainIds, nameInactiveChains } from './namespaces';
import { extractClientMetadata, readIcons } from './peerMetadata';
import { returnToPreviousApp } from './returnToPreviousApp';
import { getPairing } from './walletConnectSlice';

type Proposal = WalletKitTypes.SessionProposal;

const label = appLabels.walletConnect;
const READING_MS = 5000;
const warn = (content: string, duration?: number) =>
  Toast.arise({ content, intent: 'danger', duration });

/** Asks the user whether a dApp may connect, and sends the dApp the answer. */
export const handleProposal = (client: WalletClient, proposal: Proposal): Promise<void> =>
  connectOrRefuse({
    client,
    pairingTopic: proposal.params.pairingTopic,
    // `undefined` stands for "no reason to refuse", so a proposal whose site was opened in the
    // wallet's browser isn't shown to the user here as well.
    connect: async () =>
      (await openInWalletBrowser(client, proposal)) ? undefined : connect(client, proposal),
    refuse: reason => client.rejectSession({ id: proposal.id, reason }),
    failure: label.failed,
  });

/** Returns the reason if the dApp gets no session. */
async function connect(client: WalletClient, { id, params, verifyContext }: Proposal) {
  const { pairingTopic, proposer, requiredNamespaces, optionalNamespaces } = params;
  // A dApp may require nothing and list its namespaces as optional only, so an empty object skips
  // the validation. Otherwise the value is the SDK's error, if there is one, and serves as both
  // the test and the returned reason.
  const invalid =
    Object.keys(requiredNamespaces).length > 0 &&
    isValidRequiredNamespaces(requiredNamespaces, 'connect()', '');
  if (invalid) {
    warn(label.invalidNamespaces, READING_MS);
    return invalid;
  }
  const pairing = getPairing(pairingTopic);
  const metadata = await extractClientMetadata(proposer.metadata, verifyContext, pairing);
  store.dispatch(setAppLoading(false));

  const required = readCaipChains(getChainsFromRequiredNamespaces(requiredNamespaces));
  // Compares with everything that the wallet supports, since the user hasn't granted anything yet.
  // The narrower set follows after the decision.
  const lacking = isConformingNamespaces(requiredNamespaces, getSupportedNamespaces(), 'connect()');
  if (lacking) {
    const chainNames = await nameInactiveChains(required);
    store.dispatch(setChainsNotEnabledModal({ isVisible: true, chainNames, metadata }));
    warn(label.otherNamespaces, READING_MS);
    return lacking;
  }
  const optional = readCaipChains(getChainsFromRequiredNamespaces(optionalNamespaces));
  const wcRequiredChainIds = [...required, ...optional];
  const active = getWorkingChainIds();
  // One working network is enough. With nothing required, 1 and 2020 optional and only 2020
  // active, the proposal goes on to the user.
  if (!wcRequiredChainIds.some(chainId => active.includes(chainId))) {
    const chainNames = await nameInactiveChains(wcRequiredChainIds);
    // The wallet has some of these networks. The user only needs to switch them on.
    if (chainNames.length > 0) {
      store.dispatch(setChainsNotEnabledModal({ isVisible: true, chainNames, metadata }));
    } else warn(label.otherChains);
    return getSdkError('UNSUPPORTED_CHAINS');
  }

  const connectMethod = pairing.method;
  const payload = { connectMethod, wcRequiredChainIds };
  const action = actionQueue.addAction(
    { type: ActionType.SESSION_REQUEST, payload, metadata },
    params.expiryTimestamp * 1000,
  );
  const decision = await actionQueue.watch(action);
  // A rejection that carries a reason is reported as a timeout, and one without a reason stays
  // silent. The dApp gets the same error for both.
  if (decision.status === 'rejected') {
    if (decision.reason) warn(label.requestTimeout);
    return getSdkError('USER_REJECTED');
  }
  if (!decision.result) return getSdkError('USER_REJECTED');

  const granted = decision.result as { accounts: string[]; chainIds: number[] };
  // Built from the granted accounts and chains, so the approval can't offer the dApp others that
  // the wallet also supports.
  const supportedNamespaces = getSupportedNamespaces(granted);
  const namespaces = buildApprovedNamespaces({ proposal: params, supportedNamespaces });
  // Has to come before `addSession`, because the topic and the expiry of the session are known
  // only from this result.
  const session = await deliverApproval(client.approveSession({ id, namespaces }));
  const { name = '', url = '' } = metadata;
  await sessionsManager.addSession({
    ...granted,
    id: session.topic,
    type: SessionType.WALLET_CONNECT,
    connectMethod,
    metadata: { name, origin: url, icons: readIcons(proposer.metadata) },
    expiry: session.expiry,
  });
  // Comes last, so the session is already stored when the other app moves to the front.
  await returnToPreviousApp({ connectMethod, actionType: ActionType.SESSION_REQUEST });
  return undefined;
}

const BROWSER_OPENS_MS = 1000;

/**
 * Some sites work better in the wallet's own browser. If such a site's link opened the wallet, this opens the site
 * there, where it can connect, and returns `true`.
 */
async function openInWalletBrowser(client: WalletClient, { params, verifyContext }: Proposal) {
  const { isOpenedFromDeepLink } = store.getState().walletConnect;
  // A page in the wallet's browser is there already. A scanned QR code connects the device that shows it, so the site
  // must stay there.
  const isFromOtherApp = getPairing(params.pairingTopic).method === ConnectMethod.DEEP_LINK;
  if (!isOpenedFromDeepLink || !isFromOtherApp) return false;
  try {
    // The verified origin takes precedence over the URL that the dApp states about itself. If
    // neither can be parsed, `new URL` throws, and the `catch` below lets the normal connection go
    // on.
    const site = new URL(verifyContext.verified.origin || params.proposer.metadata.url);
    const { initiate } = siteScanApi.endpoints.getTrustedDomain;
    // `unwrap` turns a failed lookup into an exception, so an unreachable service also leads to
    // the normal connection. Without a subscription, this call doesn't keep the cached record in
    // use.
    const record = await store.dispatch(initiate(site.hostname, { subscribe: false })).unwrap();
    if (!record.use_in_app_browser) return false;
    // Ends the pairing that the other app opened, since the site is to connect anew from the
    // wallet's browser.
    if (params.pairingTopic) await client.core.pairing.disconnect({ topic: params.pairingTopic });
    store.dispatch(setAppLoading(false));
    await openInAppBrowser(site.href);
    await sleepAsync(BROWSER_OPENS_MS);
    return true;
  } catch (error) {
    Log.error('openInWalletBrowser', error);
    return false;
  }
}
