import { waitAtMost } from './waitAtMost';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('settles like a promise that is in time, and clears the timer', async () => {
  const onLate = jest.fn();
  const refusal = new Error('The node refused');
  expect(await waitAtMost(500, Promise.resolve('fee'), onLate)).toBe('fee');
  await expect(waitAtMost(500, Promise.reject(refusal), onLate)).rejects.toBe(refusal);
  expect(jest.getTimerCount()).toBe(0);
  expect(onLate).not.toHaveBeenCalled();
});

const tooLate = new Error('The node is too slow');

test.each([
  ['returns undefined', undefined, { status: 'fulfilled', value: undefined }],
  ['returns what `onLate` does', () => 'default', { status: 'fulfilled', value: 'default' }],
  [
    'throws what `onLate` does',
    () => {
      throw tooLate;
    },
    { status: 'rejected', reason: tooLate },
  ],
])('after the limit, %s', async (_what, onLate, outcome) => {
  const onEnd = jest.fn();
  void Promise.allSettled([waitAtMost(500, new Promise(() => {}), onLate)]).then(onEnd);
  await jest.advanceTimersByTimeAsync(499);
  expect(onEnd).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(onEnd).toHaveBeenCalledWith([outcome]);
});
