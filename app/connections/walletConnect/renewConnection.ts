import type { Core } from '@walletconnect/core';
import { appState } from 'app/platform/appState';
import { timeSince } from 'kits/timeSince';

const LONGEST_ABSENCE_MS = 30_000;
const LONGEST_ANSWER_MS = 10_000;
/** On a slow network every answer may be late. */
const PAUSE_MS = 60_000;

/**
 * While a phone sleeps or changes its network the connection to the relay may die, and nobody says so. So there is a new
 * one for whoever was away for longer, and once the relay doesn't answer. Gives what ends the first.
 */
export function renewConnection({ relayer }: InstanceType<typeof Core>): () => void {
  // `restartTransport()` waits until a dead connection has closed. Between two attempts to connect it ends them for good.
  const renew = async () => {
    const { provider } = relayer;
    provider.disconnect().catch(error => Log.error('renewConnection', error));
    // By its late answer to a new subscription the client would forget all others.
    provider.connection.events.removeAllListeners('payload');
    // While it still subscribes the client would wait for a dead one for a minute.
    if (relayer.connecting) provider.events.emit('disconnect');
    await relayer.subscriber.stop();
    await relayer.transportOpen();
  };
  const { request } = relayer;
  let renewedAt = 0;
  relayer.request = async call => {
    const { provider } = relayer;
    const timer = setTimeout(() => {
      const isSame = relayer.provider === provider && relayer.connected;
      if (!isSame || timeSince(renewedAt) < PAUSE_MS) return;
      renewedAt = Date.now();
      renew().catch(error => Log.error('renewConnection', error));
    }, LONGEST_ANSWER_MS);
    return request(call).finally(() => clearTimeout(timer));
  };
  let leftAt = appState.getCurrent() === 'background' ? Date.now() : undefined;
  return appState.subscribe(status => {
    if (status === 'background') leftAt ??= Date.now();
    if (status !== 'active') return;
    const wasAway = leftAt !== undefined && timeSince(leftAt) > LONGEST_ABSENCE_MS;
    leftAt = undefined;
    // Without a connection the client tries by itself, unless the relay has refused it.
    if (wasAway && (relayer.connected || relayer.transportExplicitlyClosed)) {
      renew().catch(error => Log.error('renewConnection', error));
    }
  });
}
