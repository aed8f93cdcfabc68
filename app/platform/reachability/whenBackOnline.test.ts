import { reachability } from 'app/platform/reachability';
import { whenBackOnline } from './whenBackOnline';

test('the internet counts as reachable again once the connection has lasted for a second', () => {
  jest.useFakeTimers();
  let tell = (_isReachable: boolean) => {};
  jest.spyOn(reachability, 'subscribe').mockImplementation(listener => {
    tell = listener;
    return () => undefined;
  });
  const listener = jest.fn();
  const stop = whenBackOnline(listener);
  // A short connection, such as between two tunnels.
  tell(true);
  jest.advanceTimersByTime(900);
  tell(false);
  jest.advanceTimersByTime(5000);
  expect(listener).not.toHaveBeenCalled();
  tell(true);
  jest.advanceTimersByTime(1000);
  expect(listener).toHaveBeenCalledTimes(1);

  // The caller unsubscribes before the second is over.
  tell(true);
  stop();
  jest.runAllTimers();
  expect(listener).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
