import { addNetworkStateListener, getNetworkStateAsync, type NetworkState } from 'expo-network';
import type { Reachability } from './types';

type Listener = Parameters<Reachability['subscribe']>[0];

const listeners = new Set<Listener>();
let isWatched = false;
/** As long as nobody knows better, the internet can be reached. */
let isReachable: boolean | undefined = true;

/** Phones tell of a weaker signal, too, and of another way to the same internet. */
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
      // Android tells of changes only, not that there was no internet from the start.
      reachability.getCurrent().catch(error => Log.error('reachability', error));
    }
    return () => void listeners.delete(tell);
  },
};
