import { getInternalError, type getSdkError } from '@walletconnect/utils';
import { setAppLoading } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';
import { ExplainedError } from 'app/core/toast/toasts';
import appLabels from 'app/design-system/labels/appLabels';
import type { WalletClient } from './client';
import { setIsOpenedFromDeepLink } from './walletConnectSlice';

/** Why a dApp doesn't get its session, as the protocol says it. */
type Reason = ReturnType<typeof getSdkError>;

interface Attempt {
  client: WalletClient;
  pairingTopic: string;
  /** Gives a reason when the dApp gets no session. */
  connect: () => Promise<Reason | undefined>;
  refuse: (reason: Reason) => Promise<void>;
  /** What the user reads of a failure that the wallet hasn't explained itself. */
  failure: string;
}

/** Connects a dApp, or tells it why not. The overlay of the link or code that brought it is gone then. */
export async function connectOrRefuse({
  client,
  pairingTopic,
  connect,
  refuse,
  failure,
}: Attempt): Promise<void> {
  const { pairing } = client.core;
  const isKnown = () => pairing.getPairings().some(({ topic }) => topic === pairingTopic);
  const tell = async (reason: Reason) => {
    try {
      await refuse(reason);
    } catch (error) {
      // The dApp may wait no more.
      Log.error('refuse', error);
    }
    // Otherwise it could ask again and again, until the user gives in.
    await pairing
      .disconnect({ topic: pairingTopic })
      .catch(error => Log.error('disconnect', error));
  };
  try {
    // One that was refused before has no way left by which it could be answered.
    const reason = isKnown() ? await connect() : undefined;
    endFlow();
    if (reason) await tell(reason);
  } catch (error) {
    Log.error('connectOrRefuse', error);
    endFlow();
    // The client's own errors quote the dApp.
    const content = error instanceof ExplainedError ? error.message : failure;
    Toast.arise({ content, intent: 'danger' });
    await tell(getInternalError('UNKNOWN_TYPE'));
  }
}

const PATIENCE_MS = 2000;

/** Brings the user's consent to the dApp. The sheet is gone by then, and the relay may be away for a minute. */
export async function bringConsent<Session>(approving: Promise<Session>): Promise<Session> {
  const { stillConnecting, failedToConnect } = appLabels.walletConnect;
  const timer = setTimeout(() => Toast.arise({ content: stillConnecting }), PATIENCE_MS);
  try {
    return await approving;
  } catch (cause) {
    throw new ExplainedError(failedToConnect, { cause });
  } finally {
    clearTimeout(timer);
  }
}

function endFlow(): void {
  store.dispatch(setAppLoading(false));
  // Otherwise the next answer, wherever its request is from, would lead to the app that sent the link.
  store.dispatch(setIsOpenedFromDeepLink(false));
}
