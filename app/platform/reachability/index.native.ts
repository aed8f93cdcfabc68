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
    if (!isWatched) addNetworkStateListener(learn);
    isWatched = true;
    const tell: Listener = state => listener(state);
    listeners.add(tell);
    return () => void listeners.delete(tell);
  },
};
