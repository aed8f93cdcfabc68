/*
 * Checks that approving and confirming become possible only after a full second of unchanged,
 * uncovered content. Time is simulated, and the hooks stay mounted while their terms, the sheet's
 * position or the layers above change. Each such change has to start the second over.
 */
import { act, renderHook } from '@testing-library/react-native';
import { addOpenLayer, takeNextLevel } from 'app/design-system/sheet/openLayers';
import { usePaymentTakesTaps, useSheetTakesTaps } from './useTakesTaps';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

/**
 * Advances asynchronously so that the hook's awaited steps can follow one another.
 */
const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('a site’s sheet can be approved one second after it is shown completely', async () => {
  const { result, rerender } = await renderHook(useSheetTakesTaps, { initialProps: false });
  const takesTaps = async (ms: number) => {
    await wait(ms);
    return result.current.takesTaps;
  };
  // The sheet now stands, but its content is not yet complete, so even five seconds don't count.
  await act(() => result.current.onChange(0));
  expect(await takesTaps(5000)).toBe(false);
  await rerender(true);
  // When a page stops blocking the app, all timers are overdue.
  await act(() => jest.advanceTimersByTime(5000));
  // The overdue timers finish one step at most. 500 ms more is too little for the rest, and
  // another 1000 ms is enough.
  expect([await takesTaps(500), await takesTaps(1000)]).toEqual([false, true]);
});

test('a payment can be confirmed once its terms have been shown for a second, with no sheet above them', async () => {
  const { result, rerender } = await renderHook(usePaymentTakesTaps, { initialProps: '' });
  const takesTaps = async (ms: number) => {
    await wait(ms);
    return result.current;
  };
  // The answer must drop at once, still be `false` after 900 ms and turn `true` by 1200 ms.
  const expectNewSecond = async () => {
    expect(result.current).toBe(false);
    expect([await takesTaps(900), await takesTaps(300)]).toEqual([false, true]);
  };
  // Empty terms mean that there is nothing to agree to yet, so no time is counted.
  expect(await takesTaps(5000)).toBe(false);
  await rerender('1.5 KEL');
  await expectNewSecond();
  // The same quote is fetched again.
  await rerender('1.5 KEL');
  // Equal text doesn't restart the effect, so a repeated quote costs the user no second wait.
  expect(result.current).toBe(true);
  await rerender('2 KEL');
  await expectNewSecond();

  let closeSheet = () => {};
  await act(() => {
    closeSheet = addOpenLayer(takeNextLevel());
  });
  expect(await takesTaps(5000)).toBe(false);
  // Covering the payment made the hook forget what was read, so the unchanged terms need a new
  // second.
  await act(closeSheet);
  await expectNewSecond();
});
