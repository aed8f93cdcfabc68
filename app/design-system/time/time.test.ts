import { DateTimeFormat, formatDateTime } from './formatDateTime';
import { timeOutAsync } from './waiting';

const date = new Date(2024, 2, 5, 14, 7);

test.each([
  [undefined, 'Mar 05, 2024 at 14:07'],
  [DateTimeFormat.SHORT_DATE, 'Mar 05, 2024'],
  [DateTimeFormat.LOCAL_TIME, '2:07 PM'],
])('writes a date with the pattern %p', (pattern, text) => {
  expect(formatDateTime(date, pattern)).toBe(text);
});

test('writes the fallback for a date that is none', () => {
  expect(formatDateTime(Number.NaN)).toBe('--');
});

describe('waiting', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test('gives up on what takes too long, and only then', async () => {
    const onTimeOut = jest.fn();
    expect(await timeOutAsync([Promise.resolve(1)], onTimeOut)).toBe(1);
    const late = timeOutAsync([new Promise(Noop)], onTimeOut, { timeOut: 500 });
    await jest.advanceTimersByTimeAsync(500);
    expect(await late).toBeUndefined();
    expect(onTimeOut).toHaveBeenCalledTimes(1);
  });
});
