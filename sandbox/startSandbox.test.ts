/** @jest-environment node */
import { createDecipheriv, createHash } from 'node:crypto';
import { Interface, parseEther, toBeHex, toQuantity, Wallet } from 'ethers';
import { CROESUS } from './chains/croesus.ts';
import { ALICE, BOB, CHAIN_PLANS, MNEMONIC, MULTICALL3 } from './chains/worldMap.ts';
import { createSandboxClient, type SandboxClient } from './client.ts';
import { restoreNodeFetch } from './restoreNodeFetch.ts';
import { type Sandbox, startSandbox } from './startSandbox.ts';

/**
 * One sandbox serves all tests of this file, so what a test changes stays until the next reset.
 */
let sandbox: Sandbox;
let client: SandboxClient;

beforeAll(async () => {
  restoreNodeFetch();
  sandbox = await startSandbox({ port: 0 });
  client = createSandboxClient(sandbox.url);
});
// The `reset` of startSandbox.ts rewinds the chains and clears faults, events and settings, but
// leaves the request log alone. Tests that read the log therefore take a mark first.
beforeEach(() => client.reset());
afterAll(() => sandbox.stop());

/**
 * Sends the API key header, without which the wallet-manager answers 401.
 */
const askManager = (path: string) =>
  fetch(`${sandbox.url}/manager${path}`, { headers: { api_key: 'sandbox' } });
const CHAIN_LIST = '/proxy/public/v1/configs';

/**
 * Posts to the path under `/chains`, where faults and the request log apply, unlike under
 * `/sandbox/chains`. The body goes out as it is, so it can be one request or a batch.
 */
const askChain = async (body: unknown) =>
  (
    await fetch(`${sandbox.url}/chains/2020/rpc`, { method: 'POST', body: JSON.stringify(body) })
  ).json();

test('a signed transfer is mined, seen through Multicall3 and undone by a reset', async () => {
  const multicall = new Interface([
    'function aggregate3((address target, bool allowFailure, bytes callData)[] calls) payable returns ((bool success, bytes returnData)[] returnData)',
    'function getEthBalance(address addr) view returns (uint256 balance)',
  ]);
  // Reads a balance through two layers: `aggregate3` gets a single call, whose target is
  // Multicall3 itself, and that call asks for the coins of the address. Because `allowFailure` is
  // false, a failing inner call makes the whole call fail instead of returning an empty balance.
  const readCoins = async (address: string) => {
    const callData = multicall.encodeFunctionData('getEthBalance', [address]);
    const data = multicall.encodeFunctionData('aggregate3', [[[MULTICALL3, false, callData]]]);
    const result = await client.rpc(2020, 'eth_call', { to: MULTICALL3, data }, 'latest');
    // The outer brackets take the only return value, the inner ones the first entry of its array.
    // Its `returnData` is one ABI word in hex, which `BigInt` reads directly.
    const [[{ returnData }]] = multicall.decodeFunctionResult('aggregate3', String(result));
    return BigInt(returnData);
  };

  // Signed here and not by the chain, so the nonce has to be fetched first. It is ALICE's nonce,
  // which fits only because she is the first account of the phrase. A plain transfer costs exactly
  // 21,000 gas.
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
  // `readCoins` asks for the latest block, so the transfer has to be in a block before the second
  // read.
  await client.rpc(2020, 'evm_mine');
  // The sender pays the gas, so BOB's balance grows by the exact value.
  expect((await readCoins(BOB)) - before).toBe(parseEther('1.5'));

  await client.reset();
  expect(await readCoins(BOB)).toBe(before);
});

/**
 * `question` is spread last, so a test can replace the default chains or the filter as well as add
 * fields.
 */
const askPortfolio = async (path: string, question: object) => {
  const answer = await fetch(`${sandbox.url}/manager/proxy/v3/public/portfolio/${path}`, {
    method: 'POST',
    headers: { api_key: 'sandbox' },
    body: JSON.stringify({ chain_ids: [2020, 2021, 1], exclude_unverified: true, ...question }),
  });
  return (await answer.json()) as { data: { items: Item[] }; chain_errors: unknown[] };
};
type Item = Record<string, unknown>;
const TOKENS = { addresses: [CROESUS], token_standards: ['native', 'erc20'] };

test('coins, tokens and NFTs that arrive on a chain are in the next response', async () => {
  const nest = CHAIN_PLANS[0]?.collections.find(({ symbol }) => symbol === 'NEST')?.address;
  const fusd = CHAIN_PLANS[0]?.erc20s.find(({ symbol }) => symbol === 'FUSD')?.address;
  const contracts = new Interface([
    'function transfer(address to, uint256 value)',
    'function safeTransferFrom(address from, address to, uint256 id, uint256 value, bytes data)',
  ]);
  const send = (transaction: object) =>
    client.rpc(2020, 'eth_sendTransaction', { from: ALICE, ...transaction });
  // Returns the number of tokens over all three chains, then what CROESUS holds of KEL, FUSD and
  // NEST on chain 2020 alone.
  const look = async () => {
    const tokens = (await askPortfolio('balance', TOKENS)).data.items;
    const collections = await askPortfolio('balance/nft-collections', { addresses: [CROESUS] });
    // The chain is compared too, since the list mixes chains and a symbol needn't be unique among
    // them.
    const find = (items: Item[], symbol: string) =>
      items.find(item => item.chain_id === 2020 && item.symbol === symbol);
    return [
      tokens.length,
      find(tokens, 'KEL')?.raw_balance,
      find(tokens, 'FUSD')?.raw_balance,
      find(collections.data.items, 'NEST')?.item_amount,
    ];
  };
  expect(await look()).toEqual([60, `${parseEther('1234.5')}`, '2500000000', 2]);

  await send({ to: CROESUS, value: toQuantity(parseEther('0.5')) });
  await send({ to: fusd, data: contracts.encodeFunctionData('transfer', [CROESUS, 1n]) });
  // Sender, recipient, id 5, an amount of 1 and no extra data: the five arguments of an ERC-1155
  // transfer. ALICE moves her own piece, so no approval has to come first.
  const nft = [ALICE, CROESUS, 5, 1, '0x'];
  await send({ to: nest, data: contracts.encodeFunctionData('safeTransferFrom', nft) });
  // 1234.5 + 0.5 gives 1235 coins, FUSD grows by its smallest unit, and NEST goes from 2 to 3. The
  // count stays 60 because CROESUS held both tokens before.
  expect(await look()).toEqual([60, `${parseEther('1235')}`, '2500000001', 3]);
});

test("a chain that does not respond is named, and the other chains' tokens are still listed", async () => {
  await client.changeSettings({ silentChains: [1] });
  const { data, chain_errors } = await askPortfolio('balance', TOKENS);
  // Sets drop the repeated chain ids: this checks that both other chains still contribute tokens,
  // not how many.
  expect(new Set(data.items.map(item => item.chain_id))).toEqual(new Set([2020, 2021]));
  expect(chain_errors).toEqual([{ chain_id: 1, msg: 'The chain does not respond' }]);
});

test('tokens that a test adds are on the chain, unlisted by the servers, and gone after a reset', async () => {
  // The addresses count up from one number, padded to 20 bytes, so no two are alike. The first
  // name is 1,000 characters long (4 × 250), and the last token, with index 249, gives CROESUS a
  // balance of 250.
  const tokens = Array.from({ length: 250 }, (_, index) => ({
    address: toBeHex(0xadd0000 + index, 20),
    name: index === 0 ? 'Long'.repeat(250) : `Added ${index}`,
    symbol: `ADD${index}`,
    decimals: 18,
    balances: { [CROESUS]: `${index + 1}` },
  }));
  await client.addTokens(1, tokens);
  const erc20 = new Interface(['function balanceOf(address) view returns (uint256)']);
  const data = erc20.encodeFunctionData('balanceOf', [CROESUS]);
  const readLast = () =>
    client.rpc(1, 'eth_call', { to: tokens.at(-1)?.address, data }, 'latest').then(String);
  // Balances are given in whole tokens: '250' with 18 decimals is read back as 250 × 10^18.
  expect(BigInt(await readLast())).toBe(parseEther('250'));
  expect((await askPortfolio('balance', TOKENS)).data.items).toHaveLength(60);
  await client.reset();
  // A call to an address without code returns `0x`, whereas a token with a zero balance would
  // return a word of zeros. So the contract itself is gone.
  expect(await readLast()).toBe('0x');
});

test('a thousand NFTs that a test adds are listed', async () => {
  const birds = CHAIN_PLANS[0]?.collections.find(({ symbol }) => symbol === 'BIRD')?.address ?? '';
  const ids = Array.from({ length: 1000 }, (_, index) => 1000 + index);
  await client.addPieces({ chainId: 2020, collection: birds, owner: CROESUS, ids });
  const { data } = await askPortfolio('balance/nft-collections', { addresses: [CROESUS] });
  // The 1,000 new pieces, with ids 1000 to 1999, and the 3 that CROESUS has from the start.
  expect(data.items).toContainEqual(expect.objectContaining({ symbol: 'BIRD', item_amount: 1003 }));
});

test.each([
  ['kestrel', 2020, 'legacy'],
  ['ethereum', 1, 'eip1559'],
])('a transaction at the lowest fee that %s suggests is mined', async (name, chainId, type) => {
  const answer = await askManager(`/proxy/public/v1/${name}/gas-suggestion`);
  const { low, ...suggestion } = await answer.json();
  expect(suggestion.type).toBe(type);
  // The fee fields follow the type: one gas price for `legacy`, a maximum and a priority fee for
  // `eip1559`. Without a `value`, the transaction transfers nothing and only pays its fee.
  const transaction = await Wallet.fromPhrase(MNEMONIC).signTransaction({
    chainId,
    nonce: Number(await client.rpc(chainId, 'eth_getTransactionCount', ALICE, 'latest')),
    to: BOB,
    gasLimit: 21_000,
    ...(type === 'legacy'
      ? { gasPrice: low.gas_price }
      : { maxFeePerGas: low.max_fee_per_gas, maxPriorityFeePerGas: low.max_priority_fee_per_gas }),
  });
  // This method answers with the receipt instead of the hash, so the test needn't mine a block or
  // poll. Status `0x1` means success.
  expect(await client.rpc(chainId, 'eth_sendRawTransactionSync', transaction)).toMatchObject({
    status: '0x1',
  });
});

test('a search finds a swap token by its symbol', async () => {
  const answer = await askManager('/proxy/v3/public/swap/tokens?chainId=1&query=btc');
  const { data } = await answer.json();
  // The lower-case query matches inside `WBTC`. The array has to match as a whole, so one more hit
  // would fail the test.
  expect(data.tokens).toEqual([
    expect.objectContaining({ symbol: 'WBTC', decimal: 8, token_standard: 'erc20', chain_id: 1 }),
  ]);
});

test('the feature flags are encrypted for the user agent in the query', async () => {
  await client.changeSettings({ flags: { hide_all_spotlight: true } });
  const answer = await askManager('/wallet-manager/v2/app?user-agent=kestrel-wallet%2FiOS%2F1.2.0');
  const data = Buffer.from((await answer.json()).data, 'base64');

  // The key is the SHA-256 hash of the user agent in lower case, with `/` and `.` turned into `-`,
  // followed by a fixed suffix. The 32 bytes of the hash are just the length that AES-256 needs.
  const key = createHash('sha256')
    .update('kestrel-wallet-ios-1-2-0-kestrel-sandbox-flags')
    .digest();
  // The first 16 bytes of the data are the initialization vector, the rest is the encrypted JSON.
  const decipher = createDecipheriv('aes-256-cfb', key, data.subarray(0, 16));
  expect(JSON.parse(`${decipher.update(data.subarray(16))}${decipher.final()}`)).toEqual({
    hide_all_spotlight: true,
  });
});

test('a fault affects only its path, and only as many requests as it says', async () => {
  await client.addFault(`/manager${CHAIN_LIST}`, { status: 503, times: 1 });
  // This request to another path comes first, to show that it doesn't use up the fault's single
  // time.
  expect((await askManager('/wallet-manager/v2/public/common')).status).toBe(200);
  expect((await askManager(CHAIN_LIST)).status).toBe(503);
  expect((await askManager(CHAIN_LIST)).status).toBe(200);
});

test('a request that a fault holds until a reset never reaches the chain', async () => {
  await client.addFault('/chains/2020', { hold: true });
  const mark = await client.mark();
  const payment = { from: ALICE, to: BOB, value: '0x1' };
  const held = fetch(`${sandbox.url}/chains/2020/rpc`, {
    method: 'POST',
    body: JSON.stringify({ id: 1, method: 'eth_sendTransaction', params: [payment] }),
  });
  // Waits until the sandbox has logged the request. If the reset came earlier, it would remove the
  // fault before the request arrived, and the payment would go through.
  while (!(await client.requestsSince(mark)).length);
  await client.reset();
  expect((await held).status).toBe(503);
  // `pending` also counts transactions that aren't mined yet, so zero means that none arrived.
  expect(await client.rpc(2020, 'eth_getTransactionCount', ALICE, 'pending')).toBe('0x0');
});

test('a fault removes a field from one item of a list', async () => {
  // The 1 in the path is a position in the list, so the second chain loses the field, not the
  // chain with id 1.
  await client.addFault(`/manager${CHAIN_LIST}`, { remove: ['/chains/1/native_token'] });
  const { chains } = await (await askManager(CHAIN_LIST)).json();
  expect(chains.map((chain: object) => 'native_token' in chain)).toEqual(
    CHAIN_PLANS.map((_plan, index) => index !== 1),
  );
});

test('a fault for one method leaves the rest of a batch alone', async () => {
  const error = { code: -32000, message: 'execution reverted' };
  await client.addFault('/chains/2020/rpc', { rpcMethod: 'eth_getBalance', json: { error } });
  const answers = await askChain([
    { jsonrpc: '2.0', id: 7, method: 'eth_getBalance', params: [ALICE, 'latest'] },
    { jsonrpc: '2.0', id: 8, method: 'eth_chainId', params: [] },
  ]);
  // JSON-RPC lets a batch be answered in any order, so the answers are looked up by content. The
  // length rules out an extra answer.
  expect(answers).toHaveLength(2);
  expect(answers).toContainEqual({ jsonrpc: '2.0', id: 7, error });
  expect(answers).toContainEqual({ jsonrpc: '2.0', id: 8, result: toQuantity(2020) });
});

test('a request whose response is lost is still carried out, and is listed', async () => {
  const mark = await client.mark();
  await client.addFault('/collector', { drop: 'answer' });
  const body = JSON.stringify({ events: [{ type: 'track', data: { event: 'heartbeat' } }] });
  const headers = { authorization: 'Basic c2FuZGJveDo=' };
  // The connection ends without a response, which makes `fetch` reject instead of resolving with
  // an error status.
  await expect(
    fetch(`${sandbox.url}/collector/track`, { method: 'POST', headers, body }),
  ).rejects.toThrow();

  expect(await client.events()).toEqual([{ type: 'track', data: { event: 'heartbeat' } }]);
  // The arrays must be equally long, so this also shows that the client's own call for the events
  // isn't in the log.
  expect(await client.requestsSince(mark)).toMatchObject([
    { method: 'POST', url: '/collector/track', body },
  ]);
});

test('the wallet-manager refuses a request without the API key', async () => {
  expect((await fetch(`${sandbox.url}/manager${CHAIN_LIST}`)).status).toBe(401);
});

test.each([
  ['without a token', ''],
  ['with an invalid token', '?auth=a.b.c'],
  ['with an invalid URL', '/'],
])('a web socket %s is refused, and the sandbox keeps running', async (_case, query) => {
  // A slash precedes the query, so the last case requests the path `//`, which fails to parse as a
  // URL relative to a base.
  const socket = new WebSocket(`${sandbox.url.replace('http', 'ws')}/${query}`);
  // Resolves on whichever event comes first, so a socket that opens by mistake fails the next
  // check instead of running into the time limit.
  const end = await new Promise(resolve => {
    socket.onopen = resolve;
    socket.onclose = resolve;
  });
  expect(end).toHaveProperty('type', 'close');
  expect((await askManager(CHAIN_LIST)).status).toBe(200);
});

test('a web socket that sends no JSON is closed, and the sandbox keeps running', async () => {
  // A token in three parts with JSON in the middle is enough to open the socket, so the close that
  // follows is due to the message.
  const token = Buffer.from('{"iss":"me"}').toString('base64url');
  const socket = new WebSocket(`${sandbox.url.replace('http', 'ws')}/relay?auth=a.${token}.c`);
  socket.onopen = () => socket.send('Hello');
  const { code } = await new Promise<CloseEvent>(resolve => {
    socket.onclose = resolve;
  });
  // 1007 is the web socket code for data that doesn't fit its type. A connection that just broke
  // off would give 1006.
  expect(code).toBe(1007);
  expect((await askManager(CHAIN_LIST)).status).toBe(200);
});

test('the error names a port that is in use', async () => {
  const port = Number(new URL(sandbox.url).port);
  await expect(startSandbox({ port })).rejects.toThrow(
    `The sandbox can't listen on port ${port}: it is in use`,
  );
});
