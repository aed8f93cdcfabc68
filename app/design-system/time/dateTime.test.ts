/*
 * Checks the countdown text: units round down, so 53 hours read "2 days", and one unit is
 * singular.
 */
import { dateTime, transformCountdownFormat } from './dateTime';

test.each([
  [999, undefined],
  [1_000, '1 second'],
  [59_999, '59 seconds'],
  [90_000, '1 minute'],
  [3_600_000, '1 hour'],
  [(2 * 24 + 5) * 3_600_000, '2 days'],
])('%i ms are left: %s', (milliseconds, text) => {
  expect(transformCountdownFormat(dateTime.duration(milliseconds))).toBe(text);
});
