import { addNetworkStateListener, getNetworkStateAsync } from 'expo-network';
import type { Reachability } from './types';

export const reachability: Reachability = {
  async getCurrent() {
    return (await getNetworkStateAsync()).isInternetReachable;
  },
  subscribe(listener) {
    const subscription = addNetworkStateListener(({ isInternetReachable }) =>
      listener(isInternetReachable),
    );
    return () => subscription.remove();
  },
};
