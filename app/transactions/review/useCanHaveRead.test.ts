/*
 * Checks when `useCanHaveRead` lets a press count, with fake timers in place of real waiting. A
 * full reading takes one second, so the usual pair of 600 ms waits ends once before that second is
 * over and once after it. The helper `openReview` keeps one hook mounted through a test, because
 * what was read earlier decides what must be read again.
 */
import { act, renderHook } from '@testing-library/react-native';
import { appState } from 'app/platform/appState';
import { type Review, uncoverReviews, useCanHaveRead } from './useCanHaveRead';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

/**
 * Both helpers return the hook's newest answer. `show` gives it straight after the change, before
 * any time has passed.
 */
async function openReview(first: Review) {
  const { result, rerender } = await renderHook(useCanHaveRead, { initialProps: first });
  return {
    show: async (review: Review) => {
      await rerender(review);
      return result.current;
    },
    wait: async (ms: number) => {
      // The asynchronous variant lets promises settle between timers. The hook awaits its steps
      // one by one, so it would otherwise not get past the first.
      await act(() => jest.advanceTimersByTimeAsync(ms));
      return result.current;
    },
  };
}

test('what opens, a fee that leaps up and a warning take time to read, what was chosen does not', async () => {
  const asProposed = {};
  const { show: review, wait } = await openReview({ choice: asProposed });
  const show = (price: string | undefined, choice = asProposed, warning?: string) =>
    review({ price, choice, warning });
  expect([await show('100'), await wait(600), await wait(600)]).toEqual([false, false, true]);
  // 100 has been read, so the limit is 150. 120 stays below it and becomes the new base at once,
  // and 90 is lower still.
  expect([await show('120'), await show('90')]).toEqual([true, true]);

  // The last known price, 90, stays the base while the price is unknown, so 100000 is compared
  // with 135.
  await show(undefined);
  expect([await show('100000'), await wait(600), await wait(600)]).toEqual([false, false, true]);
  // Choices are compared by identity, so this one object is passed each time. The new choice lets
  // 900000 through without a wait.
  const faster = { speed: 'fast' };
  expect([await show(undefined, faster), await show('900000', faster)]).toEqual([true, true]);

  const warned = [await show('900000', faster, 'A trap'), await wait(600), await wait(600)];
  expect(warned).toEqual([false, false, true]);
});

test('time counts once all is there and the app can draw, and anew below a sheet that goes', async () => {
  const { show, wait } = await openReview({ isThere: false });
  expect([await wait(5000), await show({ isThere: true })]).toEqual([false, false]);
  // All timers are overdue once a page lets go of the app.
  await act(() => jest.advanceTimersByTime(5000));
  // The synchronous jump gave the awaiting loop no chance to go on, so it counts for one step at
  // most.
  expect([await wait(600), await wait(600)]).toEqual([false, true]);

  await act(uncoverReviews);
  expect([await wait(600), await wait(600)]).toEqual([false, true]);
  // Leaving this state forgets what was read, so the same content needs a full second when it
  // returns.
  await show({ isThere: false });
  expect([await show({ isThere: true }), await wait(1200)]).toEqual([false, true]);
});

test('an amount that is awaited is read first, unless its chain stays silent', async () => {
  const { show, wait } = await openReview({ isTold: false });
  expect([await wait(1200), await show({ isTold: true })]).toEqual([false, false]);
  expect([await wait(600), await wait(600)]).toEqual([false, true]);

  // First the limit for a silent chain must pass, then the second for reading. Both are over after
  // 4300 ms, but not after 3100 ms.
  await show({ isTold: false });
  expect([await wait(2900), await wait(200), await wait(1200)]).toEqual([false, false, true]);
  // Late is not too late.
  expect(await show({ isTold: true })).toBe(false);
  expect([await wait(600), await wait(600)]).toEqual([false, true]);
});

test('nobody reads what lies below the dialog of a web page', async () => {
  // Must come before the hook is rendered, since the callback used below is the one that it
  // registers on mounting.
  const watching = jest.spyOn(appState, 'onUncovered');
  const { wait } = await openReview({});
  expect(await wait(1200)).toBe(true);
  await act(() => watching.mock.calls[0]?.[0]());
  expect([await wait(600), await wait(600)]).toEqual([false, true]);
});
