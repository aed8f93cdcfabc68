import { getFadeDuration } from './getFadeDuration';

test.each([
  ['without options', undefined, 0],
  ['no fade, whatever the duration', { duration: 500 }, 0],
  ['a fade without a duration', { fade: true }, 220],
  ['a fade that is too short', { fade: true, duration: 100 }, 220],
  ['a longer fade', { fade: true, duration: 500 }, 500],
])('the splash screen fades for the right time: %s', (_why, options, expected) => {
  expect(getFadeDuration(options)).toBe(expected);
});
