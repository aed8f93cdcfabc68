import type { Core } from '@walletconnect/core';
import { appState } from 'app/platform/appState';
import { timeSince } from 'kits/timeSince';

const LONGEST_ABSENCE_MS = 30_000;

/**
 * While a phone sleeps the connection to the relay may die, and nobody says so. So whoever was away for longer gets a new
 * one. Gives what ends this.
 */
export function renewAfterAbsence({ relayer }: InstanceType<typeof Core>): () => void {
  // `restartTransport()` waits until a dead connection has closed. Between two attempts to connect it ends them for good.
  const renew = async () => {
    relayer.provider.disconnect().catch(error => Log.error('renewAfterAbsence', error));
    await relayer.subscriber.stop();
    await relayer.transportOpen();
  };
  let leftAt = appState.getCurrent() === 'background' ? Date.now() : undefined;
  return appState.subscribe(status => {
    if (status === 'background') leftAt ??= Date.now();
    if (status !== 'active') return;
    const wasAway = leftAt !== undefined && timeSince(leftAt) > LONGEST_ABSENCE_MS;
    leftAt = undefined;
    // Without a connection the client tries by itself, unless the relay has refused it.
    if (wasAway && (relayer.connected || relayer.transportExplicitlyClosed)) {
      renew().catch(error => Log.error('renewAfterAbsence', error));
    }
  });
}
