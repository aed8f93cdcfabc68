/** @jest-environment node */
import { Interface, parseEther, toQuantity } from 'ethers';
import { $activity, type ActivityRecord } from '../../../app/transactions/activity/ActivityRecord';
import { ALICE, BOB, MULTICALL3 } from '../../chains/worldMap.ts';
import { createSandboxClient, type SandboxClient } from '../../client.ts';
import { restoreNodeFetch } from '../../restoreNodeFetch.ts';
import { type Sandbox, startSandbox } from '../../startSandbox.ts';

let sandbox: Sandbox;
let client: SandboxClient;

beforeAll(async () => {
  restoreNodeFetch();
  sandbox = await startSandbox({ port: 0 });
  client = createSandboxClient(sandbox.url);
}, 30_000);
beforeEach(async () => {
  await client.reset();
  await client.changeSettings({ activityDelayMs: 0 });
});
afterAll(() => sandbox.stop());

const FUSD = '0x2020000000000000000000000000000000000001';
const BIRD = '0x2020000000000000000000000000000000000721';
const NEST = '0x2020000000000000000000000000000000001155';
const SEND_ONE = 'safeTransferFrom(address,address,uint256)';
const SEND_SOME = 'safeTransferFrom(address,address,uint256,uint256,bytes)';
const methods = new Interface([
  'function transfer(address to, uint256 value)',
  'function mint(address to, uint256 value)',
  'function approve(address spender, uint256 value)',
  `function ${SEND_ONE}`,
  `function ${SEND_SOME}`,
  'function aggregate3((address target, bool allowFailure, bytes callData)[] calls) payable',
]);
const call = (to: string, method: string, ...args: unknown[]) => ({
  to,
  data: methods.encodeFunctionData(method, args),
});

async function ask(path: string, question: object) {
  const answer = await fetch(`${sandbox.url}/manager/proxy/v3/public/${path}`, {
    method: 'POST',
    headers: { api_key: 'sandbox' },
    body: JSON.stringify(question),
  });
  const { data } = await answer.json();
  // As the wallet reads them.
  const items: ActivityRecord[] = data.items.map((item: unknown) => $activity.parse(item));
  return { items, cursor: data.paging.cursor };
}

const askAll = (account: string, question = {}) =>
  ask('activities', { addresses: [account], chain_ids: [2020], ...question });

const send = (transaction: object) =>
  client.rpc(2020, 'eth_sendTransaction', { from: ALICE, gas: '0x30000', ...transaction });

const listDiffs = ({ balanceDiffs }: ActivityRecord) =>
  balanceDiffs.map(({ direction, rawValue, symbol }) => `${direction} ${rawValue} ${symbol}`);

const swap = {
  ...call(MULTICALL3, 'aggregate3', [[FUSD, false, call(FUSD, 'mint', ALICE, 9).data]]),
  value: toQuantity(2),
};

test.each([
  ['coins', { to: BOB, value: toQuantity(5) }, 'send', ['out 5 KEL'], ['in 5 KEL']],
  ['a token', call(FUSD, 'transfer', BOB, 7), 'send', ['out 7 FUSD'], ['in 7 FUSD']],
  ['an ERC-721', call(BIRD, SEND_ONE, ALICE, BOB, 3), 'send', ['out 1 BIRD'], ['in 1 BIRD']],
  [
    'some of an ERC-1155',
    call(NEST, SEND_SOME, ALICE, BOB, 5, 4, '0x'),
    'send',
    ['out 4 NEST'],
    ['in 4 NEST'],
  ],
  ['something to oneself', { to: ALICE, value: toQuantity(5) }, 'self', [], undefined],
  ['coins for a token', swap, 'swap', ['out 2 KEL', 'in 9 FUSD'], undefined],
  ['an approval', call(FUSD, 'approve', BOB, 8), 'approve', [], undefined],
])('%s is listed for everybody whom it concerns', async (_what, transaction, txKind, mine, his) => {
  const txHash = await send(transaction);
  const { items } = await askAll(ALICE);
  expect(items).toMatchObject([{ txHash, txKind, receiptStatus: 'succeed', ownerAddress: ALICE }]);
  expect(items.map(listDiffs)).toEqual([mine]);
  const { items: received } = await askAll(BOB);
  expect(received.map(({ txKind: kind }) => kind)).toEqual(his ? ['receive'] : []);
  expect(received.map(listDiffs)).toEqual(his ? [his] : []);
});

test('an approval names the token, its spender and the amount', async () => {
  await send(call(FUSD, 'approve', BOB, 8));
  const [approval] = (await askAll(ALICE)).items;
  expect(approval?.contractApprovals).toMatchObject([
    { spender: BOB, tokenAddress: FUSD, rawAmount: '8', name: 'Falcon Dollar', decimals: 6 },
  ]);
});

test('what failed is listed for its sender only, with its fee and the recipient', async () => {
  await send(call(FUSD, 'transfer', BOB, parseEther('1')));
  const [failed, ...others] = (await askAll(ALICE)).items;
  expect(others).toEqual([]);
  expect(failed).toMatchObject({
    receiptStatus: 'failed',
    txKind: 'send',
    balanceDiffs: [],
    tokenTransfers: [{ to: BOB }],
  });
  const { gasUsed, gasPriceWei } = failed?.gasInfo ?? {};
  expect(failed?.transactionFeeInNative).toBe((Number(gasUsed) * Number(gasPriceWei)) / 1e18);
  expect((await askAll(BOB)).items).toEqual([]);
});

test('a long history comes in pages, newest first, also while it grows', async () => {
  await client.changeSettings({ pastActivities: { [ALICE.toLowerCase()]: 45 } });
  await send({ to: BOB, value: '0x1' });
  const pages = [await askAll(ALICE)];
  await send({ to: BOB, value: '0x2' });
  for (let { cursor } = pages[0] ?? {}; cursor; cursor = pages.at(-1)?.cursor) {
    pages.push(await askAll(ALICE, { cursor }));
  }
  expect(pages.map(({ items }) => items.length)).toEqual([20, 20, 6]);
  const all = pages.flatMap(({ items }) => items);
  expect(new Set(all.map(({ sigId }) => sigId)).size).toBe(46);
  const times = all.map(({ blockInfo }) => Number(blockInfo?.blockTimestamp));
  expect(times).toEqual(times.toSorted((one, other) => other - one));
});

test('the transfers of a token are those of this token alone', async () => {
  await send({ to: BOB, value: '0x1' });
  const txHash = await send(call(FUSD, 'transfer', BOB, 7));
  const list = await ask(`2020/transfers/fungible/${FUSD}`, { addresses: [BOB], limit: 5 });
  expect(list.items).toMatchObject([{ txHash, txKind: 'receive' }]);
});

test('a chain that nobody knows has no history', async () => {
  expect(await askAll(ALICE, { chain_ids: [77] })).toEqual({ items: [], cursor: undefined });
});

test('a block is listed some time after it was mined, however old the sandbox is', async () => {
  await client.changeSettings({ activityDelayMs: 1500 });
  await send({ to: BOB, value: '0x1' });
  expect((await askAll(ALICE)).items).toEqual([]);
  await new Promise(resolve => setTimeout(resolve, 1600));
  expect((await askAll(ALICE)).items).toHaveLength(1);
});
