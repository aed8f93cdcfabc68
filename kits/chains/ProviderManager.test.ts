/** @jest-environment node */
import { inspect } from 'node:util';
import { Contract, Wallet } from 'ethers';
import { ALICE, BOB, MNEMONIC } from '../../sandbox/chains/worldMap.ts';
import { createSandboxClient, type SandboxClient } from '../../sandbox/client.ts';
import { type Sandbox, startSandbox } from '../../sandbox/startSandbox.ts';
import { ProviderManager } from './ProviderManager';

let sandbox: Sandbox;
let client: SandboxClient;
let manager: ProviderManager;

const at = (chainId: number, query = '') => ({
  chainId,
  rpcUrl: `${sandbox.url}/chains/${chainId}/rpc${query}`,
});

/**
 * Throws instead of returning `undefined`, so that the tests can use the result without checking
 * it.
 */
const provide = (chainId: number) => {
  const provider = manager.getProvider(chainId);
  if (!provider) throw new Error(`No provider for ${chainId}`);
  return provider;
};

/**
 * Asks the sandbox through its client, so the expected values don't depend on the providers under
 * test.
 */
const readBalance = async (chainId: number, address: string) =>
  BigInt(String(await client.rpc(chainId, 'eth_getBalance', address, 'latest')));

beforeAll(async () => {
  sandbox = await startSandbox({ port: 0 });
  client = createSandboxClient(sandbox.url);
});
// The sandbox is shared by all tests, but each one starts with a reset client and a new manager.
// No provider, and nothing it has learned about its node, is carried over.
beforeEach(async () => {
  await client.reset();
  manager = new ProviderManager({ chainConfigs: [at(2020), at(1)] });
});
afterAll(() => sandbox.stop());

test('a hundred requests that are made together go out as one batch for each chain', async () => {
  const mark = await client.mark();
  // Odd indexes go to chain 1 and even ones to 2020, which makes 50 requests for each. The first
  // 50 ask for Alice and the others for Bob, so index 0 is Alice on 2020 and index 99 is Bob on 1.
  const balances = await Promise.all(
    Array.from({ length: 100 }, (_, index) =>
      provide(index % 2 ? 1 : 2020).getBalance(index < 50 ? ALICE : BOB),
    ),
  );
  expect(balances[0]).toBe(await readBalance(2020, ALICE));
  expect(balances[99]).toBe(await readBalance(1, BOB));
  // Sorted, because either chain's batch may arrive first.
  expect((await client.requestsSince(mark)).map(({ url }) => url).sort()).toEqual([
    '/chains/1/rpc',
    '/chains/2020/rpc',
  ]);
});

test("a chain that doesn't respond times out and delays no other", async () => {
  await client.addFault('/chains/1/', { hold: true, times: 1 });
  jest.useFakeTimers();
  const [silent, other] = [1, 2020].map(chainId => provide(chainId).getBalance(ALICE));
  // The handler must be attached before the clock moves on. Otherwise the rejection would have no
  // handler when the time runs out.
  const error = silent?.catch(({ message }: Error) => message);
  await jest.advanceTimersByTimeAsync(1000);
  // Only one of the 15 seconds has passed, so this chain must answer while the other request is
  // still held.
  await other;
  // Now 16 seconds have passed in all, more than the limit of 15.
  await jest.advanceTimersByTimeAsync(15_000);
  await expect(error).resolves.toBe('Chain 1 gave no answer within 15000 ms');
  jest.useRealTimers();
  // The fault applied only once. A timeout must not keep the chain from being asked again.
  await expect(provide(1).getBalance(ALICE)).resolves.toBe(await readBalance(1, ALICE));
});

test('a node that refuses batches gets single requests', async () => {
  // The node answers the whole batch with one object, whose `id` is null, instead of a list with
  // one answer for each request.
  const refusal = { jsonrpc: '2.0', id: null, error: { code: -32600, message: 'no batches' } };
  await client.addFault('/chains/1/', { json: refusal, times: 1 });
  const readBoth = () => Promise.all([ALICE, BOB].map(address => provide(1).getBalance(address)));
  await expect(readBoth()).resolves.toEqual([
    await readBalance(1, ALICE),
    await readBalance(1, BOB),
  ]);
  // The first round met the refusal. In the second, exactly two requests show that the refusal is
  // remembered and no further batch is tried.
  const mark = await client.mark();
  await readBoth();
  expect(await client.requestsSince(mark)).toHaveLength(2);
});

test('a request to a busy node is repeated', async () => {
  await client.addFault('/chains/1/', { status: 429, times: 1 });
  await expect(provide(1).getBlockNumber()).resolves.toEqual(expect.any(Number));
});

test('a network keeps its provider until its URL changes', async () => {
  const before = provide(1);
  // Without its entry, chain 1 has no provider for callers, but its old one must come back with
  // the same URL.
  manager.updateConfigs({ chainConfigs: [at(2020)] });
  expect(manager.getProvider(1)).toBeUndefined();
  // Chain 1 has two entries here. The custom one comes first, yet the other one decides, so the
  // provider stays the same.
  manager.updateConfigs({ chainConfigs: [{ ...at(1, '?mine'), isCustom: true }, at(1)] });
  expect(provide(1)).toBe(before);
  manager.updateConfigs({ chainConfigs: [at(1, '?new')] });
  const mark = await client.mark();
  await provide(1).getBalance(ALICE);
  // The sandbox logs the parameter without a value as `new=`.
  expect(await client.requestsSince(mark)).toMatchObject([{ url: '/chains/1/rpc?new=' }]);
});

test('a URL with a user name, a password, an API key and a "_" works', async () => {
  // `fetch` refuses URLs that contain a user name or password, so these must travel in a header.
  // "%40" stands for "@" in the URL, and the header must contain the decoded password.
  const rpcUrl = at(1, '?api_key=a_b').rpcUrl.replace('://', '://me:p%40ss@');
  const mark = await client.mark();
  await manager.getProviderOf({ chainId: 1, rpcUrl }).getBalance(ALICE);
  expect(await client.requestsSince(mark)).toMatchObject([
    {
      url: '/chains/1/rpc?api_key=a_b',
      headers: { authorization: `Basic ${btoa('me:p@ss')}` },
    },
  ]);
});

test.each([
  ['refuses the request', { status: 401 }],
  ['quotes the URL in a refusal', { status: 403, json: 'No access to localhost/rpc?key=SECRET' }],
  ['closes the connection', { drop: 'request' }],
  ['returns a malformed response', { malformed: true }],
  ['returns a JSON-RPC error', { json: { id: 1, error: { code: -32000, message: 'no' } } }],
] as const)('no error of a node that %s contains its URL', async (_what, fault) => {
  // The fault has no `times`, so that repeated requests fail as well.
  await client.addFault('/chains/1/', fault);
  const provider = manager.getProviderOf(at(1, '?key=SECRET'));
  const error = await provider.getBalance(ALICE).catch((caught: Error) => caught);
  expect(error).toBeInstanceOf(Error);
  // `showHidden` includes properties that aren't enumerable, and the depth reaches nested causes.
  // The host is searched for, too, since a part of the URL might appear without its key.
  expect(inspect(error, { depth: 20, showHidden: true })).not.toMatch(
    /SECRET|localhost|127\.0\.0\.1/,
  );
});

test('only the proxy server gets the API headers', async () => {
  const apiUrl = `${sandbox.url}/chains/1`;
  const apiHeaders = { api_key: 'ours' };
  // Both chains are on the same host, but only the URL of chain 1 begins with `apiUrl`. The host
  // alone must not be enough to get the headers.
  manager = new ProviderManager({ chainConfigs: [at(1), at(2020)], apiUrl, apiHeaders });
  const mark = await client.mark();
  for (const chainId of [1, 2020]) await provide(chainId).getBlockNumber();
  const requests = await client.requestsSince(mark);
  expect(requests.map(({ headers }) => headers.api_key)).toEqual(['ours', undefined]);
});

test('signers and contracts of ethers accept the provider', async () => {
  const provider = provide(2020);
  const signer = Wallet.fromPhrase(MNEMONIC).connect(provider);
  const token = new Contract(
    '0x2020000000000000000000000000000000000001',
    [
      'function balanceOf(address) view returns (uint256)',
      'function transfer(address, uint256) returns (bool)',
    ],
    signer,
  );
  // The signer fills in, signs and broadcasts the transaction through the provider.
  const sent = await token.getFunction('transfer')(BOB, 2_000_000n);
  // Mines a block, so that `wait()` can find the receipt.
  await client.rpc(2020, 'evm_mine');
  await sent.wait();
  // Bob has 40,000,000 units at first and gets 2,000,000 more.
  await expect(token.getFunction('balanceOf')(BOB)).resolves.toBe(42_000_000n);
});
