import { addNetworkStateListener, getNetworkStateAsync, type NetworkState } from 'expo-network';
import type { Reachability } from './types';

type Listener = Parameters<Reachability['subscribe']>[0];

const listeners = new Set<Listener>();
let isWatched = false;
/** Assume that the internet is reachable until the device reports otherwise. */
let isReachable: boolean | undefined = true;

/**
 * Calls the listeners only if the reachability has changed. Phones also send an event for a weaker signal, or for a
 * switch from Wi-Fi to mobile data.
 */
function learn({ isInternetReachable }: NetworkState): void {
  if (isInternetReachable === isReachable) return;
  isReachable = isInternetReachable;
  for (const listener of [...listeners]) listener(isReachable);
}

export const reachability: Reachability = {
  async getCurrent() {
    learn(await getNetworkStateAsync());
    return isReachable;
  },
  subscribe(listener) {
    const tell: Listener = state => listener(state);
    listeners.add(tell);
    if (!isWatched) {
      isWatched = true;
      addNetworkStateListener(learn);
      // Android reports only changes, so fetch the state once, in case the device is offline from the start.
      reachability.getCurrent().catch(error => Log.error('reachability', error));
    }
    return () => void listeners.delete(tell);
  },
};
