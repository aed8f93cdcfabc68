/*
 * Covers date patterns, remaining time and two waiting helpers. The waiting tests run on fake
 * timers, so they step through exact milliseconds without real delays.
 */
import {
  AN_HOUR,
  formatTimeLeft,
  ONE_DAY,
  ONE_MINUTE,
  ONE_SECOND,
  timeLeftHandler,
} from './durations';
import { DateTimeFormat, formatDateTime } from './formatDateTime';
import { decayAsync, timeOutAsync } from './waiting';

/**
 * Months count from 0, so this is 5 March, in local time. The formatter uses local time too, so
 * the texts hold in any time zone.
 */
const date = new Date(2024, 2, 5, 14, 7);

test.each([
  [undefined, 'Mar 05, 2024 at 14:07'],
  [DateTimeFormat.SHORT_DATE, 'Mar 05, 2024'],
  [DateTimeFormat.LOCAL_TIME, '2:07 PM'],
])('writes a date with the pattern %p', (pattern, text) => {
  expect(formatDateTime(date, pattern)).toBe(text);
});

test('writes the fallback text for an invalid date', () => {
  expect(formatDateTime(Number.NaN)).toBe('--');
});

// Units round down: 36 hours are 1.5 days and read "1 day". Days are the largest unit, so 45 of
// them don't become a month.
test.each([
  [36 * AN_HOUR, '1 day'],
  [45 * ONE_DAY, '45 days'],
  [90 * ONE_MINUTE, '1h'],
  [AN_HOUR - 1, '59m'],
  [ONE_MINUTE - 1, '59s'],
  [ONE_SECOND - 1, 'Expired'],
  [-ONE_DAY, 'Expired'],
])('writes %d ms of remaining time as %s', (ms, text) => {
  expect(formatTimeLeft(ms)).toBe(text);
});

test('returns the remaining time as a unit and a number', () => {
  expect(timeLeftHandler(AN_HOUR - 1)).toEqual({ unit: 'minutes', value: 59 });
  expect(timeLeftHandler(500)).toBeNull();
});

describe('waiting', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test('makes a quick step last a second', async () => {
    const done = jest.fn();
    const step = decayAsync([Promise.resolve('wallet')]).then(done);
    await jest.advanceTimersByTimeAsync(999);
    expect(done).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    await step;
    // The trailing `undefined` is the result of the wait that runs beside the promises.
    expect(done).toHaveBeenCalledWith(['wallet', undefined]);
  });

  test('resolves with undefined only if the promises take too long', async () => {
    const onTimeOut = jest.fn();
    expect(await timeOutAsync([Promise.resolve(1)], onTimeOut)).toBe(1);
    const late = timeOutAsync([new Promise(Noop)], onTimeOut, { timeOut: 500 });
    await jest.advanceTimersByTimeAsync(500);
    expect(await late).toBeUndefined();
    // One call in all: the promise that resolved in time didn't trigger it.
    expect(onTimeOut).toHaveBeenCalledTimes(1);
  });
});
