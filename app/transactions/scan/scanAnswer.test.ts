/*
 * Checks how a raw scan response becomes the app's own form, and what happens if parts of it are
 * unreadable. Small fixtures for a token, a coin and a verdict are completed by `scan`, which runs
 * the whole schema rather than single helpers. The first tests cover net amounts, recipients,
 * spenders and failed simulations. The later ones separate a plain parse, which refuses a bad
 * response, from `transformScanJsonRpcResponse`, which still saves a warning from it.
 */
import { jsonRpcScanSchema, transformScanJsonRpcResponse } from './scanAnswer';

/**
 * `decimals` is text here but a number in `coin`, since both forms must parse. The tests expect
 * the number 6.
 */
const token = { type: 'erc20', address: '0xfeed', decimals: '6', symbol: 'FUSD', logo_url: 'logo' };
const coin = { type: 'native', decimals: 18, symbol: 'KEL' };
const validation = { status: 'success', result_type: 'warning', reason: null };

/**
 * The schema refuses an answer without a verdict, so each simulation is paired with the same valid
 * one.
 */
const scan = (simulation: object) =>
  jsonRpcScanSchema.parse({ simulation: { status: 'success', ...simulation }, validation });

/** Raw amounts, or pairs of a raw amount and US dollars. */
const values = (entries: readonly (string | readonly [string, string])[]) =>
  entries.map(entry => {
    // `flat` turns a lone amount into a list of one, which leaves `usd_value` undefined. A pair
    // fills both.
    const [raw_value, usd_value] = [entry].flat();
    return { raw_value, usd_value };
  });

// Each row lists what comes in, what goes out and the expected net. With '1' in and '-3' out, the
// sign of the outgoing amount is dropped, so 1 - 3 gives '-2'. For the tiny prices, 0.1 + 0.2 -
// 0.3000000001 must give exactly '-0.0000000001', without rounding errors or an exponent.
test.each([
  ['more comes in than goes out', ['100'], ['40'], { rawValue: '60', direction: 'in' }],
  ['nothing comes in', [], ['40'], { rawValue: '-40', direction: 'out' }],
  ['both amounts are equal', ['40'], ['40'], { rawValue: '0', direction: 'out' }],
  ['an outgoing amount has a minus sign', ['1'], ['-3'], { rawValue: '-2', direction: 'out' }],
  [
    'amounts exceed what a number can hold',
    ['123456789012345678901234567890', '0xaB'],
    ['171'],
    { rawValue: '123456789012345678901234567890', direction: 'in' },
  ],
  ['only the outgoing amount has a price', ['1'], [['1', '2.5']], { usdValue: '-2.5' }],
  [
    'prices are tiny',
    [
      ['1', '0.1'],
      ['1', '0.2'],
    ],
    [['1', '0.3000000001']],
    { usdValue: '-0.0000000001' },
  ],
] as const)('an asset difference when %s', (_when, incoming, outgoing, expected) => {
  const diff = {
    asset_type: 'erc20',
    asset: token,
    in: values(incoming),
    out: values(outgoing),
  };
  const { simulation } = scan({ assets_diffs: [diff] });
  expect(simulation).toMatchObject({
    assetsDiffs: [{ address: '0xfeed', decimals: 6, tokenStandard: 'erc20', ...expected }],
  });
});

// Only "send" and "self" name a recipient, even if another kind has the same traces. `null` traces
// count as none, and an unknown kind is kept as text instead of being refused.
test.each([
  ['send', [{ to_address: '0xb', asset: coin }], { recipient: '0xb', isNativeTransfer: true }],
  ['self', [{ to_address: '0xa', asset: token }], { recipient: '0xa', isNativeTransfer: false }],
  ['send', null, { recipient: undefined, isNativeTransfer: false }],
  [
    'approve',
    [{ to_address: '0xb', asset: coin }],
    { recipient: undefined, isNativeTransfer: false },
  ],
  [
    'a new kind',
    [{ to_address: '0xb', asset: coin }],
    { recipient: undefined, isNativeTransfer: false },
  ],
])('who receives a transaction of kind "%s"', (tx_kind, traces, expected) => {
  expect(scan({ tx_kind, traces }).simulation).toMatchObject({ txKind: tx_kind, ...expected });
});

test('each spender of an exposure has a row with its asset', () => {
  const spenders = ['0x1', '0x2', '0x3'].map(address => ({ address, approval_for_all: true }));
  const { simulation } = scan({
    exposures: [{ type: 'erc20', asset: token, summary: 'All of it', spenders }],
  });
  // `toMatchObject` also compares the length of lists, so there must be exactly one row for each
  // of the three spenders.
  expect(simulation).toMatchObject({
    exposures: spenders.map(({ address }) => ({
      address,
      approvalForAll: true,
      summary: 'All of it',
      asset: { symbol: 'FUSD', logoUrl: 'logo' },
    })),
  });
});

// `toEqual` ignores keys that are undefined, so fields that the service left out needn't be listed
// here. The nested `logo_url` shows that records inside records are renamed, too.
test('a failed simulation keeps its error, and the verdict', () => {
  const error_details = { code: 'LOW_BALANCE', current_balance: 1, asset: { logo_url: 'logo' } };
  const features = [{ type: 'malicious', feature_id: 'KNOWN', description: 'A known thief' }];
  expect(
    jsonRpcScanSchema.parse({
      simulation: { status: 'error', error: 'Too little', error_details },
      validation: { status: 'error', result_type: 'malicious', features, error: 'Incomplete' },
    }),
  ).toEqual({
    simulation: {
      status: 'error',
      error: 'Too little',
      errorDetails: { code: 'LOW_BALANCE', currentBalance: 1, asset: { logoUrl: 'logo' } },
    },
    validation: {
      status: 'error',
      resultType: 'malicious',
      features: [{ type: 'malicious', featureId: 'KNOWN', description: 'A known thief' }],
      error: 'Incomplete',
    },
  });
});

test.each([
  ['no verdict', { simulation: { status: 'success' } }],
  [
    'a verdict without its result',
    { simulation: { status: 'success' }, validation: { status: 'success' } },
  ],
  [
    'an amount that is not a number',
    {
      simulation: {
        status: 'success',
        assets_diffs: [{ asset_type: 'erc20', asset: token, in: [{ raw_value: 'much' }] }],
      },
      validation,
    },
  ],
  [
    'a token without its address',
    {
      simulation: {
        status: 'success',
        assets_diffs: [{ asset_type: 'erc20', asset: { ...token, address: undefined } }],
      },
      validation,
    },
  ],
])('a scan with %s is refused as a whole', (_what, answer) => {
  expect(jsonRpcScanSchema.safeParse(answer).success).toBe(false);
});

/**
 * The unreadable part is the token's `decimals`, a value that a token's maker can choose.
 */
const unreadable = {
  status: 'success',
  assets_diffs: [{ asset_type: 'erc20', asset: { ...token, decimals: 999 } }],
};

// In the first row the simulation is invalid, in the second the verdict's own list of features.
// Both must keep the warning and report the simulation as failed.
test.each([
  ['a token', unreadable, { result_type: 'malicious', reason: 'known_drainer' }],
  ['a feature', { status: 'success' }, { result_type: 'warning', features: [{ type: 'new' }] }],
])('%s that can’t be parsed doesn’t hide a warning', (_what, simulation, verdict) => {
  const read = transformScanJsonRpcResponse({
    simulation,
    validation: { ...validation, ...verdict },
  });
  // The second row has no reason of its own, so the `null` of the fixture is expected to become
  // undefined.
  const { result_type: resultType, reason } = { reason: undefined, ...verdict };
  expect(read).toMatchObject({
    simulation: { status: 'error' },
    validation: { status: 'success', resultType, reason },
  });
  // A benign verdict must not survive the same broken simulation, or the user would be reassured
  // by a scan that nobody could read.
  const benign = { ...validation, result_type: 'benign' };
  expect(() =>
    transformScanJsonRpcResponse({ simulation: unreadable, validation: benign }),
  ).toThrow();
});
