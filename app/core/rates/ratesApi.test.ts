import { openTestStore } from 'app/shell/store/openTestStore';
import { ratesApi, refreshUsdQuotes } from './ratesApi';

const ask = async () => {
  const { store } = await openTestStore();
  return store.dispatch(ratesApi.endpoints.usdQuotes.initiate());
};

test('a rate that is no number costs itself only', async () => {
  jest
    .spyOn(globalThis, 'fetch')
    .mockResolvedValue(Response.json({ result: { eur: 0.92, vnd: 'many' } }));
  expect((await ask()).data).toEqual({ eur: 0.92 });
});

test('an answer that breaks off is waited for no longer than ten seconds', async () => {
  jest.useFakeTimers();
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (_url, request) => {
    const body = new ReadableStream({
      start: stream => request?.signal?.addEventListener('abort', () => stream.error('aborted')),
    });
    return new Response(body);
  });
  const answer = ask();
  await jest.advanceTimersByTimeAsync(10_000);
  jest.useRealTimers();
  expect((await answer).isError).toBe(true);
});

test.each([
  [59, 1],
  [61, 2],
])('after %d minutes the rates have been asked for %d times', async (minutes, times) => {
  const { store } = await openTestStore();
  const send = jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => Response.json({ result: { eur: 0.92 } }));
  send.mockClear();
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() - minutes * 60_000);
  await store.dispatch(refreshUsdQuotes());
  clock.mockRestore();
  await store.dispatch(refreshUsdQuotes());
  expect(send).toHaveBeenCalledTimes(times);
});
