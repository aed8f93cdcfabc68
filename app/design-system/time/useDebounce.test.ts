/*
 * Checks with fake timers that both hooks wait for a pause: a change restarts the wait, and only
 * the last one gets through.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useDebounce, useDebounceEffect } from './useDebounce';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Runs due timers inside `act`, so that the state they set is rendered before the next check.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('runs an effect once after a burst of changes, and cleans up before the next', async () => {
  const cleanUp = jest.fn();
  const effect = jest.fn(() => cleanUp);
  const { rerender } = await renderHook(
    ({ text }: { text: string }) => useDebounceEffect(effect, [text], { wait: 400 }),
    { initialProps: { text: '' } },
  );
  for (const text of ['k', 'ke', 'kes']) {
    await pass(100);
    await rerender({ text });
  }
  // The last change came at 300 ms, so the effect is due at 700 ms, not at 400.
  await pass(399);
  expect(effect).not.toHaveBeenCalled();
  await pass(1);
  expect(effect).toHaveBeenCalledTimes(1);
  await rerender({ text: 'kest' });
  await pass(400);
  // The first run's cleanup is called before the second run, whose own is still pending.
  expect([effect.mock.calls.length, cleanUp.mock.calls.length]).toEqual([2, 1]);
});

test('returns a typed text once typing pauses', async () => {
  const { result, rerender } = await renderHook(
    ({ text }: { text: string }) => useDebounce(text, { wait: 700 }),
    { initialProps: { text: 'a' } },
  );
  await rerender({ text: 'ab' });
  await pass(699);
  expect(result.current).toBe('a');
  await pass(1);
  expect(result.current).toBe('ab');
});
