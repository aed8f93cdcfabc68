/** @jest-environment node */
import { createDecipheriv, createHash } from 'node:crypto';
import { Interface, parseEther, toQuantity, Wallet } from 'ethers';
import { ALICE, BOB, MNEMONIC, MULTICALL3 } from './chains/worldMap.ts';
import { createSandboxClient, type SandboxClient } from './client.ts';
import { restoreNodeFetch } from './restoreNodeFetch.ts';
import { type Sandbox, startSandbox } from './startSandbox.ts';

let sandbox: Sandbox;
let client: SandboxClient;

beforeAll(async () => {
  restoreNodeFetch();
  sandbox = await startSandbox({ port: 0 });
  client = createSandboxClient(sandbox.url);
}, 30_000);
beforeEach(() => client.reset());
afterAll(() => sandbox.stop());

const askManager = (path: string) =>
  fetch(`${sandbox.url}/manager${path}`, { headers: { api_key: 'sandbox' } });
const CHAIN_LIST = '/proxy/public/v1/configs';

const askChain = async (body: unknown) =>
  (
    await fetch(`${sandbox.url}/chains/2020/rpc`, { method: 'POST', body: JSON.stringify(body) })
  ).json();

test('a signed transfer is mined, seen through Multicall3 and undone by a reset', async () => {
  const multicall = new Interface([
    'function aggregate3((address target, bool allowFailure, bytes callData)[] calls) payable returns ((bool success, bytes returnData)[] returnData)',
    'function getEthBalance(address addr) view returns (uint256 balance)',
  ]);
  const readCoins = async (address: string) => {
    const callData = multicall.encodeFunctionData('getEthBalance', [address]);
    const data = multicall.encodeFunctionData('aggregate3', [[[MULTICALL3, false, callData]]]);
    const result = await client.rpc(2020, 'eth_call', { to: MULTICALL3, data }, 'latest');
    const [[{ returnData }]] = multicall.decodeFunctionResult('aggregate3', String(result));
    return BigInt(returnData);
  };

  const transaction = await Wallet.fromPhrase(MNEMONIC).signTransaction({
    chainId: 2020,
    nonce: Number(await client.rpc(2020, 'eth_getTransactionCount', ALICE, 'latest')),
    to: BOB,
    value: parseEther('1.5'),
    gasLimit: 21_000,
    gasPrice: 2_000_000_000,
  });
  const before = await readCoins(BOB);
  const sent = { jsonrpc: '2.0', id: 1, method: 'eth_sendRawTransaction', params: [transaction] };
  expect(await askChain(sent)).toEqual({ jsonrpc: '2.0', id: 1, result: expect.any(String) });
  await client.rpc(2020, 'evm_mine');
  expect((await readCoins(BOB)) - before).toBe(parseEther('1.5'));

  await client.reset();
  expect(await readCoins(BOB)).toBe(before);
});

test('the swap tokens are what the contracts of the chain say', async () => {
  const answer = await askManager('/proxy/v3/public/swap/tokens?chainId=1&query=btc');
  const { data } = await answer.json();
  expect(data.tokens).toEqual([
    expect.objectContaining({ symbol: 'WBTC', decimal: 8, token_standard: 'erc20', chain_id: 1 }),
  ]);
});

test('the feature flags open with the key of the client that asked', async () => {
  await client.changeSettings({ flags: { hide_all_spotlight: true } });
  const answer = await askManager('/wallet-manager/v2/app?user-agent=kestrel-wallet%2FiOS%2F1.2.0');
  const data = Buffer.from((await answer.json()).data, 'base64');

  const key = createHash('sha256')
    .update('kestrel-wallet-ios-1-2-0-kestrel-sandbox-flags')
    .digest();
  const decipher = createDecipheriv('aes-256-cfb', key, data.subarray(0, 16));
  expect(JSON.parse(`${decipher.update(data.subarray(16))}${decipher.final()}`)).toEqual({
    hide_all_spotlight: true,
  });
});

test('a fault strikes as often as it was told to, and only its path', async () => {
  await client.addFault(`/manager${CHAIN_LIST}`, { status: 503, times: 1 });
  expect((await askManager('/wallet-manager/v2/public/common')).status).toBe(200);
  expect((await askManager(CHAIN_LIST)).status).toBe(503);
  expect((await askManager(CHAIN_LIST)).status).toBe(200);
});

test('a fault breaks one item of a list', async () => {
  await client.addFault(`/manager${CHAIN_LIST}`, { remove: ['/chains/1/native_token'] });
  const { chains } = await (await askManager(CHAIN_LIST)).json();
  expect(chains.map((chain: object) => 'native_token' in chain)).toEqual([true, false, true]);
});

test('a fault of one method leaves the rest of a batch alone', async () => {
  const error = { code: -32000, message: 'execution reverted' };
  await client.addFault('/chains/2020/rpc', { rpcMethod: 'eth_getBalance', json: { error } });
  const answers = await askChain([
    { jsonrpc: '2.0', id: 7, method: 'eth_getBalance', params: [ALICE, 'latest'] },
    { jsonrpc: '2.0', id: 8, method: 'eth_chainId', params: [] },
  ]);
  expect(answers).toHaveLength(2);
  expect(answers).toContainEqual({ jsonrpc: '2.0', id: 7, error });
  expect(answers).toContainEqual({ jsonrpc: '2.0', id: 8, result: toQuantity(2020) });
});

test('a request whose answer is lost was carried out all the same, and is listed', async () => {
  const mark = await client.mark();
  await client.addFault('/collector', { drop: 'answer' });
  const body = JSON.stringify({ events: [{ type: 'track', data: { event: 'heartbeat' } }] });
  const headers = { authorization: 'Basic c2FuZGJveDo=' };
  await expect(
    fetch(`${sandbox.url}/collector/track`, { method: 'POST', headers, body }),
  ).rejects.toThrow();

  expect(await client.events()).toEqual([{ type: 'track', data: { event: 'heartbeat' } }]);
  expect(await client.requestsSince(mark)).toMatchObject([
    { method: 'POST', url: '/collector/track', body },
  ]);
});

test('who asks the wallet-manager without its key is refused', async () => {
  expect((await fetch(`${sandbox.url}/manager${CHAIN_LIST}`)).status).toBe(401);
});

test('a port in use is named in one line', async () => {
  const port = Number(new URL(sandbox.url).port);
  await expect(startSandbox({ port })).rejects.toThrow(
    `The sandbox can't listen on port ${port}: it is in use`,
  );
});
