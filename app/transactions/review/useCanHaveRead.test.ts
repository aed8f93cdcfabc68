import { act, renderHook } from '@testing-library/react-native';
import { useIsFeeRead } from './useIsFeeRead';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

test('a fee that leaps up waits to be read, one that was chosen does not', async () => {
  const asProposed = {};
  const { result, rerender } = await renderHook(
    ({ fee, choice }: { fee?: string; choice: object }) => useIsFeeRead(fee, choice),
    { initialProps: { choice: asProposed } },
  );
  const show = async (fee: string | undefined, choice = asProposed) => {
    await rerender({ fee, choice });
    return result.current;
  };
  expect([await show('100'), await show('120'), await show('90')]).toEqual([true, true, true]);

  await show(undefined);
  expect(await show('100000')).toBe(false);
  await act(() => jest.advanceTimersByTime(1000));
  expect(result.current).toBe(false);
  await act(() => jest.advanceTimersByTime(1000));
  expect(result.current).toBe(true);

  expect(await show('900000', { speed: 'fast' })).toBe(true);
});
