/*
 * Checks with two birds that a list from a server becomes ids, items and a lookup by id that agree
 * with each other, and that a lookup across pages stops at the first match.
 */
import { z } from 'zod';
import { selectItemFromInfiniteEntitySet, transformEntitySet } from './entitySet';

const $bird = z.object({ id: z.string(), size: z.number() });
const selectId = ({ id }: { id: string }) => id;
const [owl, wren] = [
  { id: 'owl', size: 40 },
  { id: 'wren', size: 9 },
];

test('an invalid item is logged under its alias and dropped, and the others stay', () => {
  const log = jest.spyOn(Log, 'error');
  // The size of `egg` is text, so it must be missing from all three parts of the set.
  const set = transformEntitySet($bird, [owl, { id: 'egg', size: '?' }, wren], {
    selectId,
    // Gets the item as the server sent it, unchecked, hence the cast.
    errorAlias: raw => `bird ${(raw as { id: string }).id}`,
  });
  expect(set).toEqual({ ids: ['owl', 'wren'], items: [owl, wren], entities: { owl, wren } });
  expect(log.mock.calls).toEqual([
    [
      '[bird egg] transform entity item error',
      { path: 'size', message: expect.stringContaining('number') },
    ],
  ]);
  // A source that isn't a list throws instead of giving an empty set.
  expect(() => transformEntitySet($bird, { owl }, { selectId })).toThrow('Source is invalid');
});

test('ids and items follow the sorted order', () => {
  // Ascending by size, so 9 comes before 40 and the input order is reversed.
  const sortComparer = (a: typeof owl, b: typeof owl) => a.size - b.size;
  const set = transformEntitySet($bird, [owl, wren], { selectId, sortComparer });
  expect([set.ids, set.items]).toEqual([
    ['wren', 'owl'],
    [wren, owl],
  ]);
});

test('an item is taken from the first page that has it', () => {
  const page = (size: number) => ({ entities: { owl: { id: 'owl', size } } });
  // The first page lacks the owl and the other two have it, so size 1 wins over 2.
  expect(selectItemFromInfiniteEntitySet('owl', [{ entities: {} }, page(1), page(2)])?.size).toBe(
    1,
  );
  expect(selectItemFromInfiniteEntitySet('wren', [page(1)])).toBeUndefined();
});
