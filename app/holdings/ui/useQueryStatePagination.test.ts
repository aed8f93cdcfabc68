/*
 * Steps the pagination hook through 25 items in pages of 10, and checks how many are visible.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useQueryStatePagination } from './useQueryStatePagination';

test('a long list grows by a page until all of it is there', async () => {
  const list = Array.from({ length: 25 }, (_, index) => index);
  const { result } = await renderHook(() => useQueryStatePagination(list, 10));
  const read = async (turn?: 'next' | 'reset') => {
    await act(() => turn && result.current[1][turn]());
    return result.current[0]?.length;
  };
  // The size goes 10, 20, 30; `slice` stops at 25, and the last `next` changes nothing.
  const lengths = [await read(), await read('next'), await read('next'), await read('next')];
  expect(lengths).toEqual([10, 20, 25, 25]);
  expect(await read('reset')).toBe(10);
});
