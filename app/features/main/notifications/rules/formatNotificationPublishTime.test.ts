/*
 * Checks the day titles against a fixed clock, at the borders between calendar days.
 */
import { formatNotificationPublishTime } from './formatNotificationPublishTime';

// Months count from 0, so it is 00:05 on 1 March, local time. 28 February 23:59 is just six
// minutes ago, yet must be "Yesterday".
beforeAll(() => jest.useFakeTimers({ now: new Date(2026, 2, 1, 0, 5) }));
afterAll(() => jest.useRealTimers());

test.each([
  ['the same day', new Date(2026, 2, 1, 23, 59), 'Today'],
  ['minutes ago, before midnight', new Date(2026, 1, 28, 23, 59), 'Yesterday'],
  ['two days ago', new Date(2026, 1, 27, 23, 59), 'Fri 27 Feb, 2026'],
  ['a day of one digit', new Date(2025, 10, 3), 'Mon 03 Nov, 2025'],
])('returns the right title for %s', (_why, time, title) => {
  expect(formatNotificationPublishTime(time.getTime())).toBe(title);
});
