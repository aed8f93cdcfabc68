/*
 * Checks that the error view reloads a page once when the connection returns. Reachability is
 * faked with a set of listeners, and timers are run by hand, so the moment of the reload is under
 * the test's control.
 */
import { act, render, screen } from '@testing-library/react-native';
import { setIsInternetReachable } from 'app/core/app/appSlice';
import { reachability } from 'app/platform/reachability';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { WebError } from './WebError';

test('a page that was opened offline loads by itself once the internet is back', async () => {
  const { store, wrapper } = await openTestStore();
  const listeners = new Set<(isReachable: boolean) => void>();
  jest.spyOn(reachability, 'subscribe').mockImplementation(listener => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  });
  // Updates the store before the listeners, so both sources agree when a listener runs.
  const tell = (isReachable: boolean) =>
    act(async () => {
      store.dispatch(setIsInternetReachable(isReachable));
      // Loops over a copy, as a listener may unsubscribe while it is being called.
      for (const listener of [...listeners]) listener(isReachable);
    });
  const onReload = jest.fn();
  await tell(false);
  jest.useFakeTimers();
  const insets = { top: 0, right: 0, bottom: 0, left: 0 };
  await render(
    <SafeAreaProvider initialMetrics={{ frame: { x: 0, y: 0, width: 390, height: 844 }, insets }}>
      <WebError description="net::ERR_FAILED" onReload={onReload} />
    </SafeAreaProvider>,
    { wrapper },
  );
  await tell(true);
  // The error text must vanish as soon as the internet is back, before any timer has run.
  expect(screen.queryByText('net::ERR_FAILED')).toBeNull();
  await act(async () => jest.runAllTimers());
  // A second report of the same state mustn't cause another reload, hence the count of 1 below.
  await tell(true);
  await act(async () => jest.runAllTimers());
  expect(onReload).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
