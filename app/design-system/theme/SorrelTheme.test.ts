/*
 * Pins the theme's contents: how many keys the tables hold, sample colours, and which text style
 * `h4` is.
 */
import { dark } from './SorrelTheme';

test('the theme holds every key of the design system', () => {
  // Turns each table into its number of keys, so adding or removing one means changing the counts
  // below.
  const sizes = Object.entries(dark).map(([table, keys]) => [table, Object.keys(keys).length]);
  expect(Object.fromEntries(sizes)).toMatchObject({
    colors: 232,
    spacing: 62,
    borderRadii: 16,
    textVariants: 28,
  });
});

test.each([
  ['border-hightlight', '#0b2350'],
  ['surface-skeleton-loaderer', '#ffffff'],
  ['surface-accent-pressing', '#0f388a'],
  ['border-secondary-critical', '#971127'],
  ['border-secondary-critical-default', '#da0b2e'],
  ['text-on-secondary-plain', '#136aec'],
  ['background-overlay', 'rgba(39, 43, 52, 0.7000)'],
  ['green-opacity-light', 'rgba(8, 145, 77, 0.3000)'],
] as const)('%s is %s', (key, color) => {
  expect(dark.colors[key]).toBe(color);
});

test('"h4" is the medium display style, not the strong heading', () => {
  // `toBe` compares identity: both keys must hold the same object, not equal copies.
  expect(dark.textVariants.h4).toBe(dark.textVariants['display-m']);
  expect(dark.textVariants['h4-strong'].fontFamily).toBe('WorkSans-SemiBold');
});
