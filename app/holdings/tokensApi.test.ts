/*
 * Hands made-up response bodies to the endpoints and checks what their transformations leave.
 * Token data is treated leniently: a bad field or a bad list item is dropped and the rest is kept.
 * A price chart with bad data is refused as a whole.
 */
import { readAnswer } from 'app/shell/store/testing/openTestStore';
import { priceChartApi } from './priceChartApi';
import { tokensApi } from './tokensApi';

const { getTokenList, searchTokenByAddress } = tokensApi.endpoints;

/**
 * Written in capitals to show that addresses come out in lower case.
 */
const ADDRESS = '0xF39FD6E51AAD88F6F4CE6AB8827279CFFFB92266';
/**
 * For chain 2020 the first entry is broken, so the second one must be found, and its decimals turn
 * from text into a number. The price would have an exponent if it were simply converted to text.
 */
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
const readList = (chainId: number, items: object[]) =>
  readAnswer(getTokenList.initiate({ chainId }), { data: { items } });
const readToken = (chainId: number, data: object) =>
  readAnswer(searchTokenByAddress.initiate({ chainId, address: ADDRESS }), { data });

test('a token has the address and decimals of the requested chain', async () => {
  // Claims to be native, but its address on the chain is that of a contract, so it ends up as an
  // ordinary token. The second item has an unknown `standard` and is dropped, which leaves one.
  const posing = { ...token, standard: 'native' };
  expect(await readList(2020, [posing, { ...token, standard: 'x' }])).toMatchObject([
    {
      sigId: `http://localhost:8082/chains/2020/rpc_${ADDRESS.toLowerCase()}`,
      name: 'unknown',
      symbol: 'unknown',
      contractAddress: ADDRESS.toLowerCase(),
      decimals: 6,
      price: '0.00000012',
      volume24hUsd: 5,
      source: 'third-party',
      isNative: false,
    },
  ]);
  // The token has no platform on chain 56, yet it is still returned.
  const nowhere = { contractAddress: '', decimals: undefined };
  expect(await readToken(56, token)).toMatchObject(nowhere);
  expect(await readToken(56, { ...token, platforms: undefined })).toMatchObject(nowhere);
});

test('invalid fields are dropped, and the token stays', async () => {
  // The null entries must not take the valid dollar quote or the valid address with them.
  const quotes = { ...token.quotes, EUR: null };
  const platforms = [null, { chain_id: 1, address: ADDRESS, decimals: '9000000' }];
  const [read] = await readList(1, [{ ...token, quotes, platforms, max_supply: 'many' }]);
  expect(read).toMatchObject({ price: '0.00000012', decimals: undefined, maxSupply: undefined });
});

test('a native coin has 18 decimals, whatever the server sends', async () => {
  // `standard` still says `erc20` here: the address alone makes it the native coin, and the 20 is
  // ignored.
  const platforms = [{ chain_id: 1, address: NativeTokenAddress, decimals: 20 }];
  expect(await readList(1, [{ ...token, platforms }])).toMatchObject([{ decimals: 18 }]);
});

test("a token that the server doesn't know is undefined", async () => {
  expect(await readToken(1, {})).toBeUndefined();
});

test('a token of an unknown chain is dropped, and the others stay', async () => {
  // Only `stray` has an address on chain 999, so only for it must a `sigId` be made, which fails.
  // `token` has no platform there and passes without one.
  const stray = { ...token, platforms: [{ chain_id: 999, address: ADDRESS, decimals: 1 }] };
  expect(await readList(999, [stray, token])).toHaveLength(1);
});

// Unlike the decimals of a token, a price sent as text isn't converted.
test.each([
  ['a price that is text', { prices: [{ value: '1', timestamp: 1 }] }],
  ['no prices', { market_caps: [] }],
])('a chart with %s is refused', async (_what, data) => {
  const query = { chainId: 1, address: ADDRESS, timeRange: '7d' };
  const request = priceChartApi.endpoints.priceChart.initiate(query);
  await expect(readAnswer(request, { data })).rejects.toMatchObject({ name: 'ZodError' });
});
