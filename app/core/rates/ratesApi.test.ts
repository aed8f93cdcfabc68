/*
 * Tests the exchange rates with `fetch` replaced: first the URL and the parsing, then failures and
 * the time limit, and last the age check of `refreshUsdQuotes` on a real test store.
 */
import { EXCHANGE_RATE_URL } from 'app/core/config/buildConfig';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { fetchExchangeRates, refreshUsdQuotes } from './ratesApi';

const [first, second] = [`0x${'a'.repeat(40)}`, `0x${'b'.repeat(40)}`];

// In the second row the empty string is filtered out first, so `eur` becomes the asset and `vnd`
// is ignored. In the third, `%2C` is the encoded comma between the two addresses.
test.each([
  ['a currency', 'usd', '/usd'],
  ['the first of several currencies', ['', 'eur', 'vnd'], '/eur'],
  ['all of several tokens', [first, second], `?addresses=${first}%2C${second}`],
])('fetches the rates for %s', async (_what, assets, asked) => {
  const send = jest
    .spyOn(globalThis, 'fetch')
    .mockResolvedValue(Response.json({ result: { eur: 0.92, vnd: 'many' } }));
  // The text value of `vnd` costs only its own entry, not the whole answer.
  expect(await fetchExchangeRates(assets)).toEqual({ eur: 0.92 });
  expect(send.mock.lastCall?.[0]).toBe(`${EXCHANGE_RATE_URL}/v2/prices${asked}`);
});

test('returns `undefined` without an asset', async () => {
  const log = jest.spyOn(Log, 'error');
  expect(await fetchExchangeRates([''])).toBeUndefined();
  expect(log).toHaveBeenCalledWith('Fetch exchange rate error: ', new Error('Invalid arguments'));
});

test('a response that breaks off times out after ten seconds', async () => {
  jest.useFakeTimers();
  // The response arrives at once, but its body stays open until the signal aborts. The limit
  // therefore has to cover reading the body, not just the call of `fetch`.
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (_url, request) => {
    const body = new ReadableStream({
      start: stream => request?.signal?.addEventListener('abort', () => stream.error('aborted')),
    });
    return new Response(body);
  });
  const answer = fetchExchangeRates('usd');
  await jest.advanceTimersByTimeAsync(10_000);
  jest.useRealTimers();
  expect(await answer).toBeUndefined();
});

test.each([
  ['59 minutes later', 59, 1],
  ['61 minutes later', 61, 2],
  ['after the clock was set back by a year', -365 * 24 * 60, 2],
])('%s, the rates are fetched again only if they are old', async (_when, minutes, times) => {
  const { store } = await openTestStore();
  const send = jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => Response.json({ result: { eur: 0.92 } }));
  // Forgets earlier calls, so that only the two refreshes below are counted.
  send.mockClear();
  // Shifts the clock for the first refresh only, so its rates look `minutes` old to the second
  // one. At 59 they are under the hour and one fetch is enough; at 61 a second follows. The
  // negative value dates the first fetch a year ahead, and such rates must count as old too.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() - minutes * 60_000);
  await store.dispatch(refreshUsdQuotes());
  clock.mockRestore();
  await store.dispatch(refreshUsdQuotes());
  expect(send).toHaveBeenCalledTimes(times);
});
