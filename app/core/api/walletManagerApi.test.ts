/*
 * Runs the endpoints of several features against a sandbox server, through a store that is opened
 * anew for each test. Tests dispatch `initiate` thunks and check the returned data, the cached
 * state or the requests that the sandbox has recorded. Faults added to the sandbox make requests
 * fail, which shows how errors are reported, when a query is repeated and how an early change is
 * reverted. A mark has to be taken before the requests that a test wants to look at.
 */
import { chainsApi } from 'app/chains/state/chainsApi';
import { ratesApi } from 'app/core/rates/ratesApi';
import { getUsdQuote } from 'app/core/rates/usdQuotesSlice';
import { externalAuthApi } from 'app/features/main/browser/state/firstParty/externalAuthApi';
import { depositsApi } from 'app/features/main/deposit/state/depositsApi';
import { devicesApi } from 'app/features/main/notifications/state/devicesApi';
import { notificationsApi } from 'app/features/main/notifications/state/notificationsApi';
import { preferencesApi } from 'app/features/main/notifications/state/preferencesApi';
import { priceChartApi } from 'app/holdings/priceChartApi';
import { tokensApi } from 'app/holdings/tokensApi';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { versionsApi } from 'app/shell/version/versionsApi';
import { gasApi } from 'app/transactions/fees/gasApi';
import { generateCodeChallenge } from 'kits/ziveder';
import { ALICE, BOB, CHAIN_PLANS } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { locationApi } from './locationApi';
import { settingsApi } from './settingsApi';
import { createWalletApiBuilder, walletManagerApi } from './walletManagerApi';

const sandbox = provideSandbox();
type Fault = Parameters<typeof sandbox.addFault>[1];

/**
 * Set only when a test starts. The `test.each` tables are built earlier, so they hold thunks that
 * aren't dispatched yet, and the test bodies pass these to the store.
 */
let store: Awaited<ReturnType<typeof openTestStore>>['store'];

beforeEach(async () => {
  ({ store } = await openTestStore());
});

test('every request carries the API key, and those for settings name the app', async () => {
  const mark = await sandbox.mark();
  const { data } = await store.dispatch(chainsApi.endpoints.getConfigs.initiate());
  expect(data?.chains.map(({ chainId }) => chainId)).toEqual(CHAIN_PLANS.map(({ id }) => id));
  // The pattern expects the slashes of the client identifier as `%2F`; a plain slash between its
  // parts would not match.
  expect(await sandbox.requestsSince(mark)).toMatchObject([
    {
      url: expect.stringMatching(/\/v1\/configs\?user-agent=VevezeRazodo%2F[^/]+%2F1\.0\.0$/),
      headers: { api_key: 'sandbox' },
    },
  ]);
});

const iphone = { platform: 'mobile_ios', version: 'v1.0.0' } as const;
const contract = { address: '0x2020000000000000000000000000000000000001', chain_name: 'kestrel' };
/**
 * `code` is derived from the same text as `code_verifier`, so the two belong together.
 */
const code = {
  grant_type: 'authorization_code',
  redirect_uri: 'a:',
  code: generateCodeChallenge('verifier'),
  code_verifier: 'verifier',
} as const;

// The expected values are partial, since they are compared with `toMatchObject`. An object with
// only a `length` checks how many items a list has and not what they are.
test.each([
  ['common settings', settingsApi.endpoints.getCommon.initiate(), { coinbase_pay_enabled: true }],
  [
    'the networks with simulations',
    chainsApi.endpoints.getConfigurations.initiate(),
    { chains: { length: CHAIN_PLANS.length } },
  ],
  [
    'the feature flags',
    settingsApi.endpoints.getEncodedApp.initiate(),
    { data: expect.any(String) },
  ],
  [
    'the settings of the social sign-in',
    externalAuthApi.endpoints.getExternalAuthConfig.initiate(),
    { twitter: {}, discord: {} },
  ],
  [
    'restricted sites',
    settingsApi.endpoints.getRestrictedDApps.initiate(),
    ['drainer.example', 'fake-airdrop.example', 'forbidden.localhost'],
  ],
  [
    'fees',
    gasApi.endpoints.getGasSuggestion.initiate('ethereum'),
    { medium: { max_priority_fee_per_gas: '1500000000' } },
  ],
  [
    'gas prices',
    gasApi.endpoints.getGasSuggestion.initiate('kestrel'),
    { type: 'legacy', medium: { gas_price: expect.stringMatching(/^\d{10}$/) } },
  ],
  [
    'tokens by pattern',
    tokensApi.endpoints.searchTokenByPattern.initiate({ chainId: 1, pattern: 'btc' }),
    [{ symbol: 'WBTC', decimals: 8, price: '64000' }],
  ],
  [
    'tokens by contract',
    depositsApi.endpoints.searchTokenByMultiContract.initiate({ contract_addresses: [contract] }),
    [{ symbol: 'FUSD', contract_addresses: [contract] }],
  ],
  [
    'a price chart',
    priceChartApi.endpoints.priceChart.initiate({
      chainId: 1,
      address: NativeTokenAddress,
      timeRange: '7d',
    }),
    {
      prices: { length: 48 },
      lastUpdated: expect.stringMatching(/^\w{3} \d\d, \d{4} at \d\d:\d\d$/),
    },
  ],
  [
    'the version status',
    versionsApi.endpoints.getVersionStatus.initiate(iphone),
    { updateMandatory: false },
  ],
  [
    'a notification',
    notificationsApi.endpoints.getNotificationDetails.initiate('news-1'),
    { primaryBtn: { label: 'Read more' } },
  ],
  [
    'the location',
    locationApi.endpoints.getLocation.initiate(),
    { country: 'US', currency_code: 'USD' },
  ],
  [
    'the tokens that can be bought',
    depositsApi.endpoints.getCoinbaseBuyOptions.initiate({ country: 'US' }),
    { purchase_currencies: expect.arrayContaining([expect.objectContaining({ symbol: 'WETH' })]) },
  ],
  [
    'an access token for a code',
    externalAuthApi.endpoints.exchangeDiscordToken.initiate(code, { track: false }),
    { token: { access_token: 'discord-token' } },
  ],
])('reads %s from the server', async (_what, ask, expected) => {
  // The thunks have different result types. The cast gives them a common one for `dispatch` and
  // changes nothing at run time.
  const { data, error } = await store.dispatch(
    ask as ReturnType<typeof settingsApi.endpoints.getCommon.initiate>,
  );
  // Checked before the data, so that a failing row shows the error itself and not just missing
  // data.
  expect(error).toBeUndefined();
  expect(data).toMatchObject(expected);
});

// The lost connection needs `times: 2`, because `dynamicBaseQuery` repeats a query that fails
// quickly: with a single drop, the second attempt would succeed. The last row has a name and no
// status, because its error is thrown while the response is parsed, after the request itself has
// succeeded.
test.each([
  ['a refused request', { status: 401 }, { status: 401 }],
  ['a truncated response', { malformed: true }, { status: 'PARSING_ERROR' }],
  ['a lost connection', { drop: 'request', times: 2 }, { status: 'FETCH_ERROR' }],
  ['a response without a required field', { remove: ['/chains'] }, { name: 'ZodError' }],
] satisfies [string, Fault, object][])(
  '%s ends as an error, and the next request works again',
  async (_what, fault, expected) => {
    // RTK Query logs errors that are thrown while a response is transformed, which would clutter
    // the test output.
    jest.spyOn(console, 'error').mockImplementation();
    const ask = () =>
      store.dispatch(chainsApi.endpoints.getConfigs.initiate(undefined, { forceRefetch: true }));
    // The fault comes last in the spread, so a row's own `times` replaces the default of 1.
    await sandbox.addFault('/manager/proxy/public/v1/configs', { times: 1, ...fault });
    expect((await ask()).error).toMatchObject(expected);
    // The fault is used up by now, so this request reaches the server normally.
    expect((await ask()).data?.chains).toHaveLength(CHAIN_PLANS.length);
  },
);

const getChains = chainsApi.endpoints.getConfigs.initiate();
const resetDevice = devicesApi.endpoints.resetDevice.initiate('phone');

// `durationMs` is how far the clock moves at each reading. At 0, no time passes between sending
// and failing, so the query is repeated and works. At 5000, the failure comes too late for a
// repeat. The mutation fails just as fast as the first query, but only queries are repeated, so
// its one lost request is final.
test.each([
  ['a query works', 'fails at once', getChains, 0, undefined],
  ['a query fails', 'fails after 5 seconds', getChains, 5000, 'FETCH_ERROR'],
  ['a mutation fails', 'fails at once', resetDevice, 0, 'FETCH_ERROR'],
] as const)('%s if its first request %s', async (_what, _how, ask, durationMs, status) => {
  // Only the first request is dropped; a repeated one gets through.
  await sandbox.addFault('/manager', { drop: 'request', times: 1 });
  let now = Date.now();
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => (now += durationMs));
  const { error } = await store.dispatch(ask as typeof getChains);
  // The real clock is restored before the assertion, so a failing row doesn't leave the false one
  // behind.
  clock.mockRestore();
  // An error that was thrown has no `status`, hence the check before reading it.
  expect(error && 'status' in error ? error.status : undefined).toBe(status);
});

test('the news have no next page once all items are loaded', async () => {
  const { initiate } = notificationsApi.endpoints.getNotifications;
  let news = await store.dispatch(initiate(ALICE));
  while (news.hasNextPage) {
    news = await store.dispatch(initiate(ALICE, { direction: 'forward' }));
  }
  // Ten full pages and nothing after them: had the end been noticed only by an empty answer, an
  // eleventh page with 0 items would follow.
  expect(news.data?.pages.map(({ items }) => items.length)).toEqual(Array(10).fill(10));
});

test('a changed preference shows at once on every screen, and is reverted if the server refuses it', async () => {
  const { getNotificationPreferences, updateNotificationPreferences } = preferencesApi.endpoints;
  // Two address lists give two cache entries, as two screens would. BOB is in both, so one change
  // has to reach both.
  const queries = [[ALICE, BOB], [BOB]].map(addresses => ({
    addresses: addresses.join(','),
    device_id: 'phone',
  }));
  // Only selects from the cache and sends nothing, so it shows the state at that very moment.
  const read = () =>
    queries.map(query => getNotificationPreferences.select(query)(store.getState()).data);
  const load = () =>
    Promise.all(
      queries.map(query =>
        store.dispatch(getNotificationPreferences.initiate(query, { forceRefetch: true })),
      ),
    );
  await load();
  const before = read();

  const change = { address: BOB, receive_balances_change: true };
  const changed = [
    { receive_news: true, balance_notifications: [{ address: ALICE }, change] },
    { receive_news: true, balance_notifications: [change] },
  ];
  const update = { device_id: 'phone', receive_news: true, balance_notifications: [change] };
  // Without `times`, the fault is removed explicitly further down, before the update is sent
  // again.
  await sandbox.addFault('/manager/wallet-manager/v2/private/preferences', { status: 500 });
  // Not awaited yet: the next line has to see the change while the server's answer is still
  // pending.
  const refused = store.dispatch(updateNotificationPreferences.initiate(update));
  expect(read()).toMatchObject(changed);
  await refused;
  expect(read()).toEqual(before);

  await sandbox.clearFaults();
  await store.dispatch(updateNotificationPreferences.initiate(update));
  // Fetches again, so the last check is about what the server has stored and not about the early
  // change in the cache.
  await load();
  expect(read()).toMatchObject(changed);
});

test('an endpoint that is defined in a file of its own can be added', async () => {
  // The definition carries no name; the endpoint is called after its key in the object given to
  // `injectEndpoints`. `transformResponse` keeps just the first chain of the answer.
  const firstChain = createWalletApiBuilder.query({
    query: () => '/proxy/public/v1/configs',
    transformResponse: ({ chains: [chain] }: { chains: object[] }) => chain,
  });
  const { endpoints } = walletManagerApi.injectEndpoints({ endpoints: () => ({ firstChain }) });
  const { data } = await store.dispatch(endpoints.firstChain.initiate(undefined));
  expect(data).toMatchObject({ chain_id: 2020 });
});

test('a device id stays one segment of the path', async () => {
  const mark = await sandbox.mark();
  // The slash in the id must arrive as `%2F`, or the server would see two segments.
  await store.dispatch(devicesApi.endpoints.resetDevice.initiate('my/phone'));
  expect(await sandbox.requestsSince(mark)).toMatchObject([
    { method: 'PUT', url: '/manager/wallet-manager/v2/private/devices/my%2Fphone/reset' },
  ]);
});

test('exchange rates are stored, and a failed request is an error', async () => {
  // `forceRefetch` is needed for the second call, which would otherwise be answered from the cache
  // and never meet the fault.
  const ask = () =>
    store.dispatch(ratesApi.endpoints.usdQuotes.initiate(undefined, { forceRefetch: true }));
  const mark = await sandbox.mark();
  await ask();
  expect(getUsdQuote(store.getState().usdQuotes, 'eur')).toEqual({
    currency: 'eur',
    rate: 0.92,
  });
  const [request] = await sandbox.requestsSince(mark);
  expect(request?.url).toBe('/rates/v2/prices/usd');
  // The key belongs to the wallet-manager requests and must not be sent along with those for
  // rates.
  expect(request?.headers).not.toHaveProperty('api_key');

  await sandbox.addFault('/rates', { status: 503 });
  expect((await ask()).error).toMatchObject({ error: "Can't fetch usd quotes" });
});
