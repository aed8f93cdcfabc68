/*
 * Checks on which side of a fixed anchor content of various sizes is placed, and at which corner.
 */
import { positionAlignCalculator } from './positionAlignCalculator';

const window = { width: 400, height: 800 };

type Pair = [number, number];

// The anchor is 100 wide and 40 high.
test.each<[string, content: Pair, anchorCorner: Pair, string, corner: Pair]>([
  ['with room on both sides', [200, 100], [50, 100], 'left-lower', [50, 140]],
  ['too wide for the right side', [200, 100], [250, 100], 'right-lower', [150, 146]],
  ['too high for the lower side', [100, 150], [250, 700], 'left-upper', [250, 550]],
  ['that fits beside the anchor but not below', [100, 80], [50, 700], 'left-upper', [50, 620]],
  ['too large for both sides', [200, 150], [250, 700], 'right-upper', [150, 550]],
  ['as high as the whole screen', [100, 720], [50, 700], 'left-lower', [50, 740]],
  ['too wide by a fraction of a point', [150.9, 100], [250, 100], 'left-lower', [250, 140]],
])('places content %s', (_why, content, anchor, alignment, [x, y]) => {
  // The limit of 720 is the window's 800 less 80. In the second case 200 exceeds the 150 right of
  // x 250, so x is 250 - 200 + 100 = 150, and y is 100 + 40 + 6 = 146.
  expect(positionAlignCalculator(100, 40, ...content, ...anchor, 720, window)).toEqual({
    alignment,
    translate: { x, y },
  });
});
