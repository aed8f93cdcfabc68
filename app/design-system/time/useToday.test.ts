/*
 * Checks that the hook follows the date through its midnight timer and through returns to the app,
 * on a fake clock that starts at 21:00.
 */
import { act, renderHook } from '@testing-library/react-native';
import { appState } from 'app/platform/appState';
import { useToday } from './useToday';

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 2, 5, 21) }));
afterEach(() => jest.useRealTimers());

const HOUR_MS = 3_600_000;

test('the day changes at midnight, even if the phone was asleep then', async () => {
  const subscribe = jest.spyOn(appState, 'subscribe');
  const { result } = await renderHook(useToday);
  const comeBackAt = (day: number, hour: number) =>
    act(async () => {
      // Moves the clock without firing timers, as when a phone sleeps.
      jest.setSystemTime(new Date(2026, 2, day, hour));
      subscribe.mock.lastCall?.[0]('active');
    });
  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  expect(result.current).toBe('Thu Mar 05 2026');
  await comeBackAt(5, 23);
  // Coming back at 23:00 set the timer anew, to one second past midnight; the first one still had
  // three hours to go.
  await pass(HOUR_MS + 1000);
  expect(result.current).toBe('Fri Mar 06 2026');
  await comeBackAt(7, 8);
  expect(result.current).toBe('Sat Mar 07 2026');
  await pass(16 * HOUR_MS + 1000);
  expect(result.current).toBe('Sun Mar 08 2026');
});
