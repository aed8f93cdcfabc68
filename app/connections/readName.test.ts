import { readName } from './readName';

test.each([
  ['Falcon Swap 2.0', true],
  ['Swap. Earn. Repeat...', true],
  ['bank.example', false],
  ['Sign in to https://www.bank.example/login', false],
  ['كأس ٢٠٢٦', true],
  ['bank\u2024example', false],
  ['bank\ua4f8example', false],
  ['bank.\ufeffexample', false],
  ['bank\u200a.example', false],
  ['An exchange for everybody, at bank.example', false],
])('a site that calls itself "%s"', (name, isShown) => {
  expect(readName(name)).toBe(isShown ? name : undefined);
});

test('a site that calls itself many lines gets one short one', () => {
  const name = 'Your wallet is locked.\n\nCall Kestrel Support.\n\n\n\n';
  expect(readName(name)).toBe('Your wallet is locked. Call Ke…');
});
