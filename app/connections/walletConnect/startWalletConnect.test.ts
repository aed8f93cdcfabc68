/*
 * Checks that a dispatched start is held back while the app is busy, and goes ahead as soon as a
 * caller waits for the client.
 */
import { store } from 'app/core/store/access';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { openWalletClient } from './openWalletClient';
import { startWalletConnect, waitForWCInitialization } from './startWalletConnect';

let mockRest = () => {};
const mockIdle = new Promise<void>(resolve => {
  mockRest = resolve;
});
jest.mock('app/design-system/time/waiting', () => ({
  ...jest.requireActual('app/design-system/time/waiting'),
  // Read only when called, because Jest hoists the mock above `mockIdle`. The promise stays
  // pending until `afterEach`, so the app counts as busy throughout the test.
  whenIdle: () => mockIdle,
}));
jest.mock('./openWalletClient', () => ({
  openWalletClient: jest.fn(() => new Promise(() => {})),
}));

afterEach(() => mockRest());

test('while the app is busy, the client starts only if something waits for it', async () => {
  await openTestStore();
  store.dispatch(startWalletConnect());
  await new Promise(setImmediate);
  expect(openWalletClient).not.toHaveBeenCalled();
  void waitForWCInitialization();
  await new Promise(setImmediate);
  // The wait dispatches a second start while the first is still pending, and the two must open one
  // client.
  expect(openWalletClient).toHaveBeenCalledTimes(1);
});
