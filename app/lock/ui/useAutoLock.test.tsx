import { act, renderHook } from '@testing-library/react-native';
import { setIsUnlocked } from 'app/core/app/appSlice';
import { appState } from 'app/platform/appState';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { useAutoLock } from './useAutoLock';

afterEach(() => jest.restoreAllMocks());

/** Opens the wallet and puts the app into the background. */
async function leave() {
  const { store, wrapper } = await openTestStore();
  store.dispatch(setIsUnlocked(true));
  const subscribe = jest.spyOn(appState, 'subscribe');
  const { unmount } = await renderHook(useAutoLock, { wrapper });
  const tell = subscribe.mock.lastCall?.[0];
  await act(async () => tell?.('background'));
  return {
    store,
    closeWindow: unmount,
    openWindow: () => renderHook(useAutoLock, { wrapper }),
    comeBack: () => act(async () => tell?.('active')),
  };
}

/** Moves the monotonic clock on by an hour, but the phone's clock by only these seconds. */
function passHour(seconds: number) {
  const [now, run] = [Date.now(), performance.now()];
  jest.spyOn(Date, 'now').mockReturnValue(now + seconds * 1000);
  jest.spyOn(performance, 'now').mockReturnValue(run + 3_600_000);
}

test("locks after an hour even if the phone's clock counts only a minute", async () => {
  const { store, comeBack } = await leave();
  passHour(60);
  await comeBack();
  expect(store.getState().app.isUnlocked).toBe(false);
});

test.each([
  ['locks after an hour even if its window was closed', false],
  ['keeps a new wallet unlocked that was added after a reset', true],
])('%s', async (_what, isReset) => {
  const { store, closeWindow, openWindow } = await leave();
  if (isReset) await act(async () => store.dispatch(setIsUnlocked(false)));
  await closeWindow();
  passHour(3600);
  if (isReset) store.dispatch(setIsUnlocked(true));
  await openWindow();
  expect(store.getState().app.isUnlocked).toBe(isReset);
});
