/** @jest-environment node */
import { ALICE, BOB } from '../../sandbox/chains/worldMap.ts';
import { createSandboxClient, type SandboxClient } from '../../sandbox/client.ts';
import { type Sandbox, startSandbox } from '../../sandbox/startSandbox.ts';
import {
  MoonPayProvider,
  OnmetaProvider,
  PurchaseProvider,
  RampNetworkProvider,
  TransakProvider,
} from './index';

const KESTREL = 2020;

let sandbox: Sandbox;
let client: SandboxClient;
let shops: PurchaseProvider;

beforeAll(async () => {
  sandbox = await startSandbox({ port: 0 });
  client = createSandboxClient(sandbox.url);
  const serverUrl = `${sandbox.url}/manager`;
  const setUp = (id: string) => ({
    id,
    name: id,
    apiKey: 'test',
    pageUrl: `${sandbox.url}/buy/${id}`,
  });
  const signUrl = `${serverUrl}/wallet-manager/v2/public`;
  shops = new PurchaseProvider(
    [
      new MoonPayProvider({ ...setUp('moonpay'), serverUrl: signUrl }),
      new RampNetworkProvider(setUp('ramp')),
      new OnmetaProvider(setUp('onmeta')),
      new TransakProvider(setUp('transak')),
    ],
    serverUrl,
  );
});
beforeEach(() => client.reset());
afterAll(() => sandbox.stop());

const getCoins = async () =>
  Number(BigInt(String(await client.rpc(KESTREL, 'eth_getBalance', ALICE, 'latest')))) / 1e18;

async function order(id: string, fiat: string, amount: number) {
  const found = await shops.getBestProvider(fiat, 'KEL', amount, KESTREL);
  const offer = found?.allProviders.find(({ provider }) => provider.id === id);
  if (!offer) throw new Error(`${id} doesn't sell`);
  const { provider, quote } = offer;
  const email = 'alice@wallet.example';
  const url = await provider.getBuyUrl(fiat, 'KEL', amount, ALICE, 'dark', email, KESTREL);
  return { url, quote };
}

const pay = async (url: string) => {
  const page = await (await fetch(url)).text();
  const [, action = ''] = /action="([^"]*)"/.exec(page) ?? [];
  return () => fetch(new URL(action, url), { method: 'POST' });
};

test.each([
  ['moonpay', 'eur', 250.5],
  ['ramp', 'usd', 20],
  ['onmeta', 'php', 1_000],
  ['transak', 'jpy', 40_000],
])('%s delivers the offered amount, and only once', async (id, fiat, amount) => {
  const { url, quote } = await order(id, fiat, amount);
  const before = await getCoins();
  const send = await pay(url);
  expect((await send()).status).toBe(200);
  expect(await getCoins()).toBeCloseTo(before + quote.cryptoReceive, 4);
  expect((await send()).status).toBe(404);
  expect(await getCoins()).toBeCloseTo(before + quote.cryptoReceive, 4);
});

test('MoonPay rejects an order whose receiving address was changed', async () => {
  const { url } = await order('moonpay', 'usd', 100);
  expect((await fetch(url)).status).toBe(200);
  expect((await fetch(url.replace(ALICE, BOB))).status).toBe(403);
});

test('suggests the seller that gives the most coins', async () => {
  const suggest = async (amount: number) =>
    (await shops.getBestProvider('usd', 'KEL', amount, KESTREL))?.suggestedProvider.id;
  expect([await suggest(5), await suggest(100), await suggest(2_000)]).toEqual([
    'ramp',
    'moonpay',
    'transak',
  ]);
});

test.each([
  ['a currency that no seller accepts', 'krw', 'KEL', KESTREL],
  ['a token that no seller offers', 'usd', 'EGG', KESTREL],
  ['a token of another chain', 'usd', 'WETH', 1],
])('there is no offer for %s', async (_what, fiat, token, chainId) => {
  expect(await shops.getBestProvider(fiat, token, 1_000, chainId)).toBeUndefined();
});

test.each([
  ['an offer for another token', { '/quotes/0/symbol': 'WETH' }],
  ['an offer that can’t be parsed', { '/quotes/0/fee': null }],
])('skips %s and keeps the other offers', async (_what, set) => {
  await client.addFault('/manager/wallet-manager/v2/public/purchase/quotes', { set });
  const found = await shops.getBestProvider('usd', 'KEL', 100, KESTREL);
  expect(found?.allProviders.map(({ provider }) => provider.id)).toEqual(['ramp', 'transak']);
});

test('lists the currencies with their sellers, and the widest limits', async () => {
  await client.addFault('/manager/wallet-manager/v2/public/purchase/currencies', {
    set: { '/currencies/0/precision': null },
  });
  await shops.getSupportedFiat();
  expect(shops.supportedFiat.has('usd')).toBe(false);
  expect(Object.fromEntries(shops.supportedFiat)).toMatchObject({
    eur: { precision: 2, supportedProvider: ['moonpay', 'ramp'] },
    jpy: { precision: 0, supportedProvider: ['transak'] },
    krw: { supportedProvider: [] },
  });
  expect(await shops.getFiatExchangeRange('usd', 'KEL')).toEqual({
    minPurchaseAmount: 5,
    maxPurchaseAmount: 10_000,
  });
  expect(await shops.getFiatExchangeRange('krw', 'KEL')).toMatchObject({ maxPurchaseAmount: 0 });
});
