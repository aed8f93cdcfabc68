import { getInternalError, type getSdkError } from '@walletconnect/utils';
import { setAppLoading } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';
import { ExplainedError } from 'app/core/toast/toasts';
import appLabels from 'app/design-system/labels/appLabels';
import type { WalletClient } from './client';
import { setIsOpenedFromDeepLink } from './walletConnectSlice';

/** The error code and message that a dApp receives if it gets no session. */
type Reason = ReturnType<typeof getSdkError>;

interface Attempt {
  client: WalletClient;
  pairingTopic: string;
  /** Returns a reason if the dApp must be refused. */
  connect: () => Promise<Reason | undefined>;
  refuse: (reason: Reason) => Promise<void>;
  /** The toast for any error that isn't an `ExplainedError`. */
  failure: string;
}

/**
 * Connects a dApp, or sends it the reason why not. Either way, this hides the loading overlay that appeared when the
 * dApp's link was opened or its QR code was scanned.
 */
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
      // Fails if the dApp has stopped waiting, for example.
      Log.error('refuse', error);
    }
    // Otherwise the dApp could ask again and again, until the user gives in.
    await pairing
      .disconnect({ topic: pairingTopic })
      .catch(error => Log.error('disconnect', error));
  };
  try {
    // If the dApp was refused before, its pairing is gone, and there is no way to answer it.
    const reason = isKnown() ? await connect() : undefined;
    endFlow();
    if (reason) await tell(reason);
  } catch (error) {
    Log.error('connectOrRefuse', error);
    endFlow();
    // The client's own errors may contain text that the dApp chose, so they aren't shown.
    const content = error instanceof ExplainedError ? error.message : failure;
    Toast.arise({ content, intent: 'danger' });
    await tell(getInternalError('UNKNOWN_TYPE'));
  }
}

const PATIENCE_MS = 2000;

/**
 * Waits until the user's approval has reached the dApp. The relay may be unreachable for a minute, and the sheet is
 * closed by then. So after 2 seconds a toast says that the wallet is still connecting.
 */
export async function deliverApproval<Session>(approving: Promise<Session>): Promise<Session> {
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

export function endFlow(): void {
  store.dispatch(setAppLoading(false));
  // Otherwise the next answer, whichever dApp it is for, would open the app that sent the link.
  store.dispatch(setIsOpenedFromDeepLink(false));
}
