import { listNews } from './listNews';

test('news that moved to the next page meanwhile are listed once', () => {
  const pages = [{ items: [{ id: '3' }, { id: '2' }] }, { items: [{ id: '2' }, { id: '1' }] }];
  expect(listNews(pages).map(({ id }) => id)).toEqual(['3', '2', '1']);
});
