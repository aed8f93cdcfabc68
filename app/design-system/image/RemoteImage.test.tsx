/*
 * Checks the retries of `RemoteImage` with fake timers: two silent ones, then a reported failure.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { RemoteImage } from './RemoteImage';

const fail = () => fireEvent(screen.getByTestId('picture'), 'error', { nativeEvent: {} });
const wait = (ms: number) => act(async () => jest.advanceTimersByTime(ms));

test('an image is requested three times before it counts as failed', async () => {
  jest.useFakeTimers();
  const onError = jest.fn();
  await render(
    <RemoteImage source="https://example.com/a.png" testID="picture" onError={onError} />,
  );
  for (const _retry of [1, 2]) {
    const before = screen.getByTestId('picture');
    await fail();
    await wait(1999);
    // The delay is 2000 ms: after 1999 the same element is still there, and 1 ms later a new `key`
    // has replaced it.
    expect(screen.getByTestId('picture')).toBe(before);
    await wait(1);
    expect(screen.getByTestId('picture')).not.toBe(before);
  }
  expect(onError).not.toHaveBeenCalled();
  // The third failure is reported at once, without waiting for a timer.
  await fail();
  expect(onError).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
