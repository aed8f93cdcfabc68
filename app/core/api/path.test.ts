/*
 * Checks that `path` encodes reserved characters inside values, leaves the commas between list
 * members as they are, and refuses a ".." segment instead of writing it.
 */
import { path } from './path';

test.each([
  ['one segment', path`/news/${'a/b?c#d'}/read`, '/news/a%2Fb%3Fc%23d/read'],
  [
    'one query value',
    path`/tokens?id=${1}&pattern=${'. & é'}`,
    '/tokens?id=1&pattern=.%20%26%20%C3%A9',
  ],
  ['a list with its commas', path`/preferences?of=${['0xa', 'b,c']}`, '/preferences?of=0xa,b%2Cc'],
])('a value stays %s', (_what, written, expected) => {
  expect(written).toBe(expected);
});

test('a value never leads to another folder', () => {
  expect(() => path`/news/${'..'}`).toThrow('".." is no segment of a path');
});
