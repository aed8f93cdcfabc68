import { act, renderHook } from '@testing-library/react-native';
import { actionQueue } from 'app/connections/actionQueue';
import { openTestStore } from 'app/shell/store/openTestStore';
import { ActionType } from 'kits/dapp';
import { usePaymentTakesTaps, useSheetTakesTaps } from './useTakesTaps';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('a site’s sheet can be approved one second after it is shown completely', async () => {
  const { result, rerender } = await renderHook(useSheetTakesTaps, { initialProps: false });
  const takesTaps = async (ms: number) => {
    await wait(ms);
    return result.current.takesTaps;
  };
  await act(() => result.current.onChange(0));
  expect(await takesTaps(5000)).toBe(false);
  await rerender(true);
  // When a page stops blocking the app, all timers are overdue.
  await act(() => jest.advanceTimersByTime(5000));
  expect([await takesTaps(500), await takesTaps(1000)]).toEqual([false, true]);
});

test('a payment can’t be confirmed by a double tap, nor below a site’s sheet', async () => {
  const { wrapper } = await openTestStore();
  const { result } = await renderHook(usePaymentTakesTaps, { wrapper });
  const takesTaps = async (ms: number) => {
    await wait(ms);
    return result.current;
  };
  expect([await takesTaps(200), await takesTaps(400)]).toEqual([false, true]);
  let id = '';
  await act(() => {
    id = actionQueue.addAction({ type: ActionType.SIGN_MESSAGE, payload: {}, metadata: {} });
  });
  expect(await takesTaps(5000)).toBe(false);
  await act(() => actionQueue.rejectCurrent({ id }));
  expect([await takesTaps(200), await takesTaps(400)]).toEqual([false, true]);
});
