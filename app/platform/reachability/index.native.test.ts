import type { NetworkState } from 'expo-network';
import { reachability } from './index.native';

const mockListeners = new Set<(state: NetworkState) => void>();
let mockState = { isConnected: true, isInternetReachable: true };
jest.mock('expo-network', () => ({
  getNetworkStateAsync: async () => mockState,
  addNetworkStateListener: (listener: (state: NetworkState) => void) => mockListeners.add(listener),
}));

const change = (isInternetReachable: boolean) => {
  mockState = { isConnected: isInternetReachable, isInternetReachable };
  for (const listener of mockListeners) listener(mockState);
};

test('a phone that starts offline reports its first connection', async () => {
  mockState = { isConnected: false, isInternetReachable: false };
  const told: unknown[] = [];
  const stop = reachability.subscribe(isReachable => told.push(isReachable));
  await new Promise(resolve => setTimeout(resolve));
  change(true);
  stop();
  expect(told).toEqual([false, true]);
});

test('a lost connection is reported, but not a change of the signal strength', async () => {
  const told: unknown[] = [];
  const stop = reachability.subscribe(isReachable => told.push(isReachable));
  // Android sends an event for each change of the signal strength.
  for (const state of [true, true, true, false, false, true, true]) change(state);
  expect(told).toEqual([false, true]);

  // A change without a listener is not reported later.
  stop();
  change(false);
  reachability.subscribe(isReachable => told.push(isReachable));
  expect(await reachability.getCurrent()).toBe(false);
  change(true);
  expect(told).toEqual([false, true, true]);
});
