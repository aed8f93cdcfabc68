/*
 * Compares whole SVG paths for a step of 3, which puts the control points at every whole x.
 */
import { drawLine } from './drawLine';

// In the bend, the slopes are 1 and 3, so the middle tangent is 2 and the outer ones are 0.5 and
// 3.5.
test.each([
  ['a straight line between two points', [0, 3], 'M0 0C1 1 2 2 3 3'],
  ['a straight line for an even rise', [0, 3, 6], 'M0 0C1 1 2 2 3 3C4 4 5 5 6 6'],
  ['a bend without a corner', [0, 3, 12], 'M0 0C1 0.5 2 1 3 3C4 5 5 8.5 6 12'],
  ['a peak that is no higher than its point', [0, 3, 0], 'M0 0C1 1.5 2 3 3 3C4 3 5 1.5 6 0'],
  ['a level line after a rise', [0, 3, 3], 'M0 0C1 1.5 2 3 3 3C4 3 5 3 6 3'],
])('draws %s', (_what, ys, line) => {
  expect(drawLine(ys, 3)).toBe(line);
});
