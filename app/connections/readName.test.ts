/*
 * Checks that a site's name is dropped as soon as it contains a host, but a page's title only if
 * it is nothing else.
 */
import { readName, readTitle } from './readName';

test.each([
  ['Falcon Swap 2.0', true],
  ['Swap. Earn. Repeat...', true],
  ['bank.example', false],
  ['Sign in to https://www.bank.example/login', false],
  ['كأس ٢٠٢٦', true],
  ['An exchange for everybody, at bank.example', false],
])('the site name "%s" is shown: %s', (name, isShown) => {
  expect(readName(name)).toBe(isShown ? name : undefined);
});

test('a site name of several lines is cut to one short line', () => {
  const name = 'Your wallet is locked.\n\nCall Kestrel Support.\n\n\n\n';
  // The blank line has become one space, and 30 characters are kept before the ellipsis.
  expect(readName(name)).toBe('Your wallet is locked. Call Ke…');
});

// "JD.COM" is a host, but the brackets and text around it save the title. The long title has 45 +
// 12 = 57 characters, so its host survives the cut at 100.
test.each([
  ['amazon.com: Garden chairs', true],
  ['京东(JD.COM)-正品低价', true],
  ['Falcon 2.0', true],
  ['bank.example', false],
  ['🔒 bank.example', false],
  ['https://www.bank.example/login?to=1', false],
  [`${'long-'.repeat(9)}bank.example`, false],
])('the page title "%s" is shown: %s', (title, isShown) => {
  expect(readTitle(title)).toBe(isShown ? title : undefined);
});
