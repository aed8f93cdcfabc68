/*
 * Checks the calculations behind the headers' fades and spacing without rendering a header.
 */
import { getHeaderBarFadeEnd } from './HeaderBar';
import { getHeaderTopSpace } from './ScreenHeader';
import { getBackdropRange, getFadedOpacity } from './scrollFade';

// After the inset come the backdrop's range, the end of the bar's fade, and the top space off and
// on iOS.
test.each([
  ['a small inset', 24, [10, 32], 87, 40, 40],
  ['a camera cut-out', 47, [10, 55], 93, 63, 55],
  ['an old iPhone', 20, [10, 28], 87, 36, 36],
  ['no inset', 0, [10, 20], 87, 16, 16],
])(
  'headers fade in and stay below the top inset: %s',
  (_what, inset, range, end, space, spaceOnIOS) => {
    expect(getBackdropRange(inset)).toEqual(range);
    expect(getHeaderBarFadeEnd(inset)).toBe(end);
    expect(getHeaderTopSpace(inset, false)).toBe(space);
    // From an inset of 40, iOS adds 8 instead of 16: 47 gives 55, but 20 gives 36.
    expect(getHeaderTopSpace(inset, true)).toBe(spaceOnIOS);
  },
);

test('a backdrop fades in between its two offsets', () => {
  const [from, to] = getBackdropRange(24);
  expect([0, 10, 21, 32, 500].map(offset => getFadedOpacity(offset, from, to))).toEqual([
    0, 0, 0.5, 1, 1,
  ]);
});
