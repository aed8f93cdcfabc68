/*
 * Pins the hash, colours and angles derived from a name, because a change to any of them would
 * give existing names another avatar.
 */
import { createAvatarMarble, generateColors, getColors, hashCode } from './marble';

test.each([
  ['a short name', 'abc', 96354, -108, -342],
  ['a hash whose multiples need more than 32 bits', `0x${'0'.repeat(40)}`, 1648465480, -200, -120],
  ['no name yet', '', 0, 0, 0],
])('always draws the same avatar for %s', (_what, name, hash, first, second) => {
  expect(hashCode(name)).toBe(hash);
  const [, ...shapes] = generateColors(name);
  expect(shapes.map(({ rotate }) => rotate)).toEqual([first, second]);
});

// The hash of "abc" is 96354, and 96354 % 5 is 4, so the colours start at the last of the row and
// wrap round to 0 and 1.
test('takes neighbouring colours from the palette of the name', () => {
  const colors = getColors('abc');
  expect(generateColors('abc').map(({ color }) => colors.indexOf(color))).toEqual([4, 0, 1]);
});

test.each([
  ['a rounded square while it is small', 16, 32],
  ['a circle from a size of 20', 20, 40],
])('the avatar is %s', (_what, size, radius) => {
  const picture = createAvatarMarble({ name: 'abc', size });
  expect(picture).toContain(`rx="${radius}"`);
  expect(picture).toContain('rotate(-108 40 40)');
  expect(picture).toContain('rotate(-342 40 40)');
});
