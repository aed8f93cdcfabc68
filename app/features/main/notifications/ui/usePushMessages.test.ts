/*
 * Runs `usePushMessages` against a test store and delivers simulated messages before, during and
 * after two periods in which the wallet is unlocked, and once more after unmounting. Only the
 * titles sent while the wallet was unlocked and the hook mounted may reach the simulated tray.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { setIsUnlocked } from 'app/core/app/appSlice';
import { notifications } from 'app/platform/notifications';
import { simulatedTray } from 'app/platform/notifications/simulatedTray';
import { simulatedPush } from 'app/platform/push/simulatedPush';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { act } from 'react';
import { usePushMessages } from './usePushMessages';

const account = {
  index: 0,
  address: '0x70997970c51812dc3a010c7d01b50e0d17dc79c8',
  type: 'seed_phrase',
  walletId: 'seed',
  hdPath: '',
  nickname: '',
} as const;

// Imported in advance: the hook imports it at the first unlock, which could take longer than the test waits.
beforeAll(() => import('../state/initNotifications'));

test('messages are shown while the wallet is unlocked and on the screen', async () => {
  // Builds a new response for each call, because the body of a `Response` can be read only once.
  jest.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json({}));
  const { store, wrapper } = await openTestStore();
  store.dispatch(setCurrentAccount(account));
  // The pause inside `act` gives asynchronous work 300 ms to finish before the next step.
  const change = (run: () => unknown) =>
    act(async () => {
      await run();
      await new Promise(resolve => setTimeout(resolve, 300));
    });
  const follow = jest.spyOn(notifications, 'getInitialNotification');
  /** Resolves once messages are handled. */
  const unlock = async () => {
    // Counted before the dispatch, so that the wait needs a new call. At the second unlock, the
    // calls from the first would otherwise satisfy it at once.
    const before = follow.mock.calls.length;
    await change(() => store.dispatch(setIsUnlocked(true)));
    await waitFor(() => expect(follow.mock.calls.length).toBeGreaterThan(before));
  };
  const send = (title: string) => change(() => simulatedPush.deliver({ notification: { title } }));
  const { unmount } = await renderHook(usePushMessages, {
    wrapper,
  });
  await send('Locked');
  await unlock();
  await send('Unlocked');
  await change(() => store.dispatch(setIsUnlocked(false)));
  await send('Locked again');
  await unlock();
  await send('Unlocked again');
  await change(unmount);
  await send('Gone');
  expect(simulatedTray.shown.map(({ title }) => title)).toEqual(['Unlocked', 'Unlocked again']);
});
