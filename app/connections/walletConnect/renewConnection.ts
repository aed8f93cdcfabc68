import type { Core } from '@walletconnect/core';
import { appState } from 'app/platform/appState';
import { timeSince } from 'kits/timeSince';

const LONGEST_ABSENCE_MS = 30_000;
const LONGEST_ANSWER_MS = 10_000;
/** The minimum time between two reconnections that the relay causes: on a slow network every answer may be late. */
const PAUSE_MS = 60_000;

/**
 * While a phone sleeps or changes its network, the connection to the relay may die without an event. So this reconnects
 * when the app returns after more than 30 seconds, and when the relay doesn't answer a request. It also reconnects when
 * the relay answers a subscription with an error. Returns a function that stops watching for the app's return.
 */
export function renewConnection({ relayer }: InstanceType<typeof Core>): () => void {
  // Not `restartTransport()`: it waits up to two seconds for the dead connection to close. If called between two
  // attempts to connect, it also ends all further attempts.
  const renew = async () => {
    const { provider } = relayer;
    provider.disconnect().catch(error => Log.error('renewConnection', error));
    // If the old connection still answered a new subscription, the client would forget all its other subscriptions.
    provider.connection.events.removeAllListeners('payload');
    // Without this event, a client that is still subscribing would wait for the dead connection for a minute.
    if (relayer.connecting) provider.events.emit('disconnect');
    await relayer.subscriber.stop();
    await relayer.transportOpen();
  };
  const { request } = relayer;
  let renewedAt = 0;
  const renewAfter = (delay: number) => {
    const { provider } = relayer;
    return setTimeout(() => {
      const isSame = relayer.provider === provider && relayer.connected;
      if (!isSame || timeSince(renewedAt) < PAUSE_MS) return;
      renewedAt = Date.now();
      renew().catch(error => Log.error('renewConnection', error));
    }, delay);
  };
  relayer.request = async call => {
    const timer = renewAfter(LONGEST_ANSWER_MS);
    return request(call)
      .catch(error => {
        // The client takes this error for a success, and would receive no more messages from its dApps. The delay lets
        // the relay recover.
        if (call.method === 'irn_batchSubscribe') {
          renewAfter(timeSince(renewedAt) < PAUSE_MS ? PAUSE_MS : LONGEST_ANSWER_MS);
        }
        throw error;
      })
      .finally(() => clearTimeout(timer));
  };
  let leftAt = appState.getCurrent() === 'background' ? Date.now() : undefined;
  return appState.subscribe(status => {
    if (status === 'background') leftAt ??= Date.now();
    if (status !== 'active') return;
    const wasAway = leftAt !== undefined && timeSince(leftAt) > LONGEST_ABSENCE_MS;
    leftAt = undefined;
    // A client without a connection retries by itself, unless the relay has refused it.
    if (wasAway && (relayer.connected || relayer.transportExplicitlyClosed)) {
      renew().catch(error => Log.error('renewConnection', error));
    }
  });
}
