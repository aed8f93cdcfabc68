/*
 * Checks the sorting by ranks and the handling of duplicates with one list of assets.
 */
import { toSortedSet } from './toSortedSet';

test('the next rank breaks a tie, and then the original order', () => {
  const assets = [
    { sigId: 'no value', ranks: [0, 0, 5] },
    { sigId: 'cheap', ranks: [10, 1, 10] },
    { sigId: 'second', ranks: [10, 5, 2] },
    { sigId: 'dear', ranks: [10, 5, 2] },
    { sigId: 'cheap', ranks: [99, 99, 99] },
    { sigId: 'rich', ranks: [11, 0, 0] },
  ];
  // The first 'cheap' counts, so the later 99s are ignored. 'second' and 'dear' tie in all ranks
  // and keep their order.
  const { ids, items, entities } = toSortedSet(assets, ({ ranks }) => ranks);
  expect(ids).toEqual(['rich', 'second', 'dear', 'cheap', 'no value']);
  expect(items.map(({ sigId }) => entities[sigId])).toEqual(items);
});
