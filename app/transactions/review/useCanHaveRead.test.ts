import { act, renderHook } from '@testing-library/react-native';
import { useCanHaveRead } from './useCanHaveRead';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

test('what opens, a fee that leaps up and a warning take time to read, what was chosen does not', async () => {
  const asProposed = {};
  const { result, rerender } = await renderHook(
    ({ fee, choice, warning }: { fee?: string; choice: object; warning?: string }) =>
      useCanHaveRead(fee, choice, warning),
    { initialProps: { choice: asProposed } },
  );
  const show = async (fee: string | undefined, choice = asProposed, warning?: string) => {
    await rerender({ fee, choice, warning });
    return result.current;
  };
  const wait = async (ms: number) => {
    await act(() => jest.advanceTimersByTime(ms));
    return result.current;
  };
  expect([await show('100'), await wait(600), await wait(600)]).toEqual([false, false, true]);
  expect([await show('120'), await show('90')]).toEqual([true, true]);

  await show(undefined);
  expect([await show('100000'), await wait(600), await wait(600)]).toEqual([false, false, true]);
  const faster = { speed: 'fast' };
  expect(await show('900000', faster)).toBe(true);

  const warned = [await show('900000', faster, 'A trap'), await wait(600), await wait(600)];
  expect(warned).toEqual([false, false, true]);
});
