/*
 * Feeds broken and odd server answers to the functions that read them, and pins down how much is
 * lost each time. A bad item in a list or a bad setting costs only itself, while an answer without
 * its essential parts throws. Where a missing answer is normal, as with versions and banners, a
 * default or `undefined` comes back. The sample objects at the top are valid, and the tests spoil
 * copies of them field by field.
 */
import { $priceChart } from 'app/holdings/priceChart';
import { getTokenListTransform, searchTokenByAddressTransform } from 'app/holdings/tokens';
import { openTestStore } from 'app/shell/store/openTestStore';
import { getFeatureBanner, transformGetVersionStatus } from 'app/shell/version/versions';
import { transformConfigs, transformConfigurations } from './chains';
import { transformNotificationDetails, transformNotifications } from './notifications';
import { getRestrictedDAppTransform } from './restrictedDApps';
import { $commonConfig, $externalAuthConfig } from './settings';
import { transformSiteScan } from './siteScan';

const chain = {
  chain_id: 1,
  chain_name: 'ethereum',
  display_name: 'Ethereum',
  rpc_url: 'https://node.example',
  native_token: { name: 'Ether', symbol: 'ETH', decimals: '18' },
};
const configuration = { chainId: 1, enabled: true, simulation: { enabled: true, methods: [] } };
const story = { id: '1', title: 'News', trigger_time_utc: 5 };
const paging = { total: 2, page: 1, size: 10 };

// Each row mixes broken items with good ones and expects just the good. Of the three networks, one
// lacks its token and one has a `ws:` URL, so only the last remains, its decimals turned from '18'
// into 18. Sites are cut down to their host name, without path or port. `paging` is passed on as
// it came: its total stays 2 though one story is dropped.
test.each([
  [
    'networks',
    () =>
      transformConfigs({
        chains: [{ ...chain, native_token: null }, { ...chain, rpc_url: 'ws://x' }, chain],
      }).chains.map(({ nativeToken }) => nativeToken.decimals),
    [18],
  ],
  [
    'simulations',
    () =>
      transformConfigurations({ chains: [{ ...configuration, simulation: 1 }, configuration] })
        .chains,
    [configuration],
  ],
  [
    'restricted sites',
    () =>
      getRestrictedDAppTransform({
        data: ['https://a.example/x', 'no url', 7, 'https://b.example:1'],
      }),
    ['a.example', 'b.example'],
  ],
  [
    'news',
    () => transformNotifications({ data: { items: [story, { ...story, id: 2 }], paging } }),
    { items: [{ id: '1', title: 'News', description: '', triggerTimeUtc: 5 }], paging },
  ],
])('a broken item costs only itself: %s', (_what, read, expected) => {
  // `spyOn` returns the existing spy if the method is already spied on. Without `mockClear`, calls
  // from an earlier row could satisfy the last check.
  const log = jest.spyOn(Log, 'error').mockClear();
  expect(read()).toEqual(expected);
  expect(log).toHaveBeenCalled();
});

// Here the fault lies in something the whole answer depends on, so there is no smaller part to
// drop.
test.each([
  ['networks', () => transformConfigs({})],
  ['news without their paging', () => transformNotifications({ data: { items: [story] } })],
  ['details of news', () => transformNotificationDetails({ data: story })],
  ['a price that is text', () => $priceChart.parse({ prices: [{ value: '1', timestamp: 1 }] })],
  ['a price list in place of a chart', () => $priceChart.parse({ market_caps: [] })],
  [
    'headlines that are null',
    () => getFeatureBanner({ result: { item: { feature_headlines: null } } }),
  ],
])('an answer that makes no sense is refused: %s', (_what, read) => {
  expect(read).toThrow();
});

test('a setting that makes no sense costs only itself', () => {
  // 'yes' is no boolean, so the flag is left out rather than read as true. `toEqual` treats a key
  // that is `undefined` like a missing one.
  expect(
    $commonConfig.parse({ coinbase_pay_enabled: 'yes', urls: [{ id: 'a', url: 'b' }] }),
  ).toEqual({
    urls: [{ id: 'a', url: 'b' }],
  });
  // The two providers differ only in the scheme of `authorize_url`, so it alone decides that
  // `twitter` is dropped.
  const discord = { authorize_url: 'https://d.example', client_id: 'd', scopes: [] };
  const twitter = { ...discord, authorize_url: 'javascript:alert(1)' };
  expect($externalAuthConfig.parse({ twitter, discord })).toEqual({ discord });
});

test('a button of the news needs its label and its link', () => {
  const button = { label: 'Read', callback_url: 'https://a.example' };
  const details = {
    ...story,
    description: '',
    content: 'Text',
    primary_btn: { ...button, label: '' },
    secondary_btn: button,
  };
  // The empty label makes the whole first button `undefined`, though its link is fine.
  const { primaryBtn, secondaryBtn } = transformNotificationDetails({ data: details });
  expect([primaryBtn, secondaryBtn]).toEqual([
    undefined,
    { label: 'Read', callbackUrl: 'https://a.example' },
  ]);
});

// An update is mandatory only if the answer clearly says so. Even the text 'yes' falls back to
// false, like a body that is missing altogether.
test.each([undefined, null, 'text', {}, { data: null }, { data: { update_mandatory: 'yes' } }])(
  'nobody has to update because of the answer %j',
  body => {
    expect(transformGetVersionStatus(body)).toEqual({
      id: '',
      version: '',
      platform: 'mobile_ios',
      updateMandatory: false,
    });
  },
);

// A missing result or item without headlines simply means no banner, unlike headlines that are
// null, which throw above.
test.each([[{}], [{ result: null }], [{ result: { item: {} } }]])('%j holds no banner', body => {
  expect(getFeatureBanner(body)).toBeUndefined();
});

// Level 5 has no name in this table, so the site gets no `trustedLevel`, but the rest of the
// answer is still read.
test.each([
  [0, 'internal'],
  [13, 'threat'],
  [5, undefined],
])('a site of level %i is trusted as %s', (domain_level, trustedLevel) => {
  expect(transformSiteScan({ data: { domain_level } })).toEqual({
    useInAppBrowser: false,
    trustedLevel,
    metadata: { isMalicious: false },
  });
});

describe('token information', () => {
  const ADDRESS = '0xF39FD6E51AAD88F6F4CE6AB8827279CFFFB92266';
  const token = {
    name: '',
    standard: 'erc20',
    source: 'server',
    quotes: { USD: { price: 1.2e-7, volume_24h: 5 } },
    platforms: [
      { chain_id: 1, address: ADDRESS, decimals: 8 },
      { chain_id: 2020, address: 'broken', decimals: 6 },
      { chain_id: 2020, address: ADDRESS, decimals: '6' },
    ],
  };
  // The arguments that follow the body: the second isn't needed here, and `chainId` in the third
  // picks the entry of `platforms`.
  const askedFor = (chainId: number) => [undefined, { chainId }] as const;

  beforeEach(async () => void (await openTestStore()));

  test('is seen from the chain that was asked for', () => {
    const [read] = getTokenListTransform(
      { data: { items: [token, { ...token, standard: 'x' }] } },
      ...askedFor(2020),
    );
    // For chain 2020 the entry with the broken address is passed over and the next one used, which
    // gives 6 decimals. The address comes out in lower case, and the price 1.2e-7 as plain digits
    // without an exponent.
    expect(read).toMatchObject({
      sigId: `http://localhost:8082/chains/2020/rpc_${ADDRESS.toLowerCase()}`,
      name: 'unknown',
      symbol: 'unknown',
      contractAddress: ADDRESS.toLowerCase(),
      decimals: 6,
      price: '0.00000012',
      volume24hUsd: 5,
      source: 'third-party',
      isNative: false,
    });
  });

  test('lacks what the chain has no contract for', () => {
    // `platforms` has no entry for chain 56. The token is still returned, only without the fields
    // that depend on a contract.
    const read = searchTokenByAddressTransform({ data: token }, ...askedFor(56));
    expect(read).toMatchObject({ sigId: undefined, contractAddress: '', decimals: undefined });
  });

  test('is nothing when the server knows no such token', () => {
    expect(searchTokenByAddressTransform({ data: {} }, ...askedFor(1))).toBeUndefined();
  });

  test('of a chain that the wallet does not know costs only that item', () => {
    // `stray` has a contract on chain 999, which the wallet doesn't know, so it is dropped.
    // `token` has none there and remains, as in the case of chain 56.
    const stray = { ...token, platforms: [{ chain_id: 999, address: ADDRESS, decimals: 1 }] };
    const list = getTokenListTransform({ data: { items: [stray, token] } }, ...askedFor(999));
    expect(list).toHaveLength(1);
  });
});
