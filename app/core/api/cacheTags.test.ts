/*
 * Checks that a 401 gets a tag other than the remaining failures, and that a failed list keeps its
 * `LIST` tag.
 */
import { cacher, concatErrorCache } from './cacheTags';

test.each([
  [{ status: 401 }, 'UNAUTHORIZED'],
  [{ status: 500 }, 'UNKNOWN_ERROR'],
  [{ status: 'FETCH_ERROR' }, 'UNKNOWN_ERROR'],
  [undefined, 'UNKNOWN_ERROR'],
])('a list that failed with %j is tagged %s', (error, tag) => {
  expect(concatErrorCache([], error)).toEqual([tag]);
  expect(cacher.providesList('Nfts')(undefined, error)).toEqual([
    { type: 'Nfts', id: 'LIST' },
    tag,
  ]);
});
