/*
 * Checks that joined pages keep one entry per ID, in the order of arrival.
 */
import { listNews } from './listNews';

test('lists news once if it moved to the next page between two requests', () => {
  const pages = [{ items: [{ id: '3' }, { id: '2' }] }, { items: [{ id: '2' }, { id: '1' }] }];
  expect(listNews(pages).map(({ id }) => id)).toEqual(['3', '2', '1']);
});
