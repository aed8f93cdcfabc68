import { readName } from './readName';

test.each([
  ['Falcon Swap 2.0', true],
  ['Swap. Earn. Repeat...', true],
  ['bank.example', false],
  ['Sign in to https://www.bank.example/login', false],
  ['bank\u2024example', false],
])('a site that calls itself "%s"', (name, isShown) => {
  expect(readName(name)).toBe(isShown ? name : undefined);
});
