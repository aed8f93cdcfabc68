/** @jest-environment node */
import { Interface, MaxUint256, parseEther, toQuantity } from 'ethers';
import {
  $activity,
  type ActivityRecord,
} from '../../../../app/transactions/activity/ActivityRecord';
import { transformScanJsonRpcResponse } from '../../../../app/transactions/scan/scanAnswer';
import { ALICE, BOB, MULTICALL3 } from '../../../chains/worldMap.ts';
import { createSandboxClient, type SandboxClient } from '../../../client.ts';
import { restoreNodeFetch } from '../../../restoreNodeFetch.ts';
import { type Sandbox, startSandbox } from '../../../startSandbox.ts';

/**
 * All tests share one sandbox, so whatever a test changes stays until the reset in `beforeEach`.
 */
let sandbox: Sandbox;
let client: SandboxClient;

beforeAll(async () => {
  restoreNodeFetch();
  // Port 0 lets the system choose a free port, so the address must be read from `sandbox.url`.
  sandbox = await startSandbox({ port: 0 });
  client = createSandboxClient(sandbox.url);
});
beforeEach(async () => {
  await client.reset();
  // Without a delay, a test can list a transaction right after sending it. The last test sets its
  // own delay.
  await client.changeSettings({ activityDelayMs: 0 });
});
afterAll(() => sandbox.stop());

/**
 * These three addresses contain no letters, so their checksum and lower-case forms are equal and
 * the tests can compare them directly.
 */
const FUSD = '0x2020000000000000000000000000000000000001';
const BIRD = '0x2020000000000000000000000000000000000721';
const NEST = '0x2020000000000000000000000000000000001155';
/**
 * The interface below has two overloads of `safeTransferFrom`. The bare name would be ambiguous to
 * ethers, so the full signature selects one.
 */
const SEND_ONE = 'safeTransferFrom(address,address,uint256)';
const SEND_SOME = 'safeTransferFrom(address,address,uint256,uint256,bytes)';
const methods = new Interface([
  'function transfer(address to, uint256 value)',
  'function mint(address to, uint256 value)',
  'function approve(address spender, uint256 value)',
  'function setApprovalForAll(address spender, bool approved)',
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
  return answer.json();
}

/** Scans a transaction before it is sent, and parses the result as the wallet does. */
const scan = async (transaction: object) =>
  transformScanJsonRpcResponse(
    await ask('simulate/json-rpc', {
      params: { chain_id: 2020, user_address: ALICE.toLowerCase(), app_domain: 'wallet.example' },
      data: { method: 'eth_sendTransaction', params: [{ from: ALICE, ...transaction }] },
    }),
  );

/** Sends a transaction. Returns its hash once it is mined. */
async function send(transaction: object): Promise<string> {
  // The fixed gas limit spares the node an estimate, which would fail for the transactions that
  // are meant to revert. The spread comes last, so a test can override either default.
  const sent = { from: ALICE, gas: '0x30000', ...transaction };
  const receipt = await client.rpc(2020, 'eth_sendTransactionSync', sent);
  return (receipt as { transactionHash: string }).transactionHash;
}

/** One page of a list of transactions, parsed as in the wallet. */
async function readPage(path: string, question: object) {
  const { data } = await ask(path, question);
  const items: ActivityRecord[] = data.items.map((item: unknown) => $activity.parse(item));
  return { items, cursor: data.paging.cursor };
}
/**
 * The question is spread last, so a test can add a cursor or replace the chain.
 */
const list = (account: string, question = {}) =>
  readPage('activities', { addresses: [account], chain_ids: [2020], ...question });

/**
 * Alice pays 2 native units to the multicall contract, which mints 9 FUSD to her in the same
 * transaction. Assets move both ways, and that makes it a swap.
 */
const swap = {
  ...call(MULTICALL3, 'aggregate3', [[FUSD, false, call(FUSD, 'mint', ALICE, 9).data]]),
  value: toQuantity(2),
};

// Each row holds the transaction, its kind for Alice, her signed net changes, and what Bob
// receives. Bob's column is undefined where he takes no part.
test.each([
  ['native coins', { to: BOB, value: toQuantity(5) }, 'send', ['-5 KEL'], '5 KEL'],
  ['a token', call(FUSD, 'transfer', BOB, 7), 'send', ['-7 FUSD'], '7 FUSD'],
  ['an ERC-721', call(BIRD, SEND_ONE, ALICE, BOB, 3), 'send', ['-1 BIRD'], '1 BIRD'],
  ['an ERC-1155', call(NEST, SEND_SOME, ALICE, BOB, 5, 4, '0x'), 'send', ['-4 NEST'], '4 NEST'],
  ['native coins to oneself', { to: ALICE, value: toQuantity(5) }, 'self', [], undefined],
  ['native coins for a token', swap, 'swap', ['-2 KEL', '9 FUSD'], undefined],
])('%s: the scan predicts what is listed', async (_what, transaction, txKind, mine, his) => {
  // The scan must come before the sending, so that it predicts from the state that the transaction
  // will meet.
  const { simulation } = await scan(transaction);
  const txHash = await send(transaction);
  const [sent] = (await list(ALICE)).items;
  const { items: received } = await list(BOB);

  // Raw values in the history are unsigned, so the sign comes from the direction: "out" with 5
  // becomes "-5 KEL".
  const writeAll = (activity: ActivityRecord | undefined) =>
    activity?.balanceDiffs.map(
      ({ direction, rawValue, symbol }) => `${direction === 'out' ? '-' : ''}${rawValue} ${symbol}`,
    );
  expect(writeAll(sent)).toEqual(mine);
  expect(sent).toMatchObject({ txHash, txKind, receiptStatus: 'succeed', ownerAddress: ALICE });
  // Where Bob takes no part, his list must be empty, not merely lack a change.
  expect(received.map(it => [it.txKind, writeAll(it)])).toEqual(his ? [['receive', [his]]] : []);

  if (simulation.status === 'error') throw new Error(simulation.error);
  // Sending to oneself puts the same amount into both `in` and `out` of the scan's answer. It nets
  // to zero there, while the history omits such an asset.
  const foretold = simulation.assetsDiffs.filter(({ rawValue }) => rawValue !== '0');
  expect(foretold.map(({ rawValue, symbol }) => `${rawValue} ${symbol}`)).toEqual(mine);
  expect(simulation).toMatchObject({ txKind, txLabel: sent?.decodedLabel });
  // A swap moves assets in both directions, so it has no single recipient to compare.
  if (txKind !== 'swap') expect(simulation.recipient).toBe(sent?.tokenTransfers[0]?.to);
});

// The unlimited amount exceeds what a JavaScript number can hold exactly, so it must survive as a
// decimal string. Approving a collection has no amount and is recognised by its flag instead.
test.each([
  ['an amount', call(FUSD, 'approve', BOB, 1_500_000), '1500000'],
  ['an unlimited amount', call(FUSD, 'approve', BOB, MaxUint256), `${MaxUint256}`],
  ['a collection', call(BIRD, 'setApprovalForAll', BOB, true), undefined],
])('an approval of %s names its spender', async (_what, transaction, amount) => {
  const { simulation } = await scan(transaction);
  await send(transaction);
  expect(simulation).toMatchObject({
    txKind: 'approve',
    assetsDiffs: [],
    exposures: [{ address: BOB, approval: amount, approvalForAll: amount ? undefined : true }],
  });
  expect((await list(ALICE)).items).toMatchObject([
    {
      txKind: 'approve',
      contractApprovals: [{ spender: BOB, tokenAddress: transaction.to, rawAmount: amount }],
    },
  ]);
  // Being named as a spender moves nothing, so the approval must not appear in Bob's history.
  expect((await list(BOB)).items).toEqual([]);
});

// The first pattern is anchored at both ends, so the contract's reason must arrive without any
// prefix or suffix.
test.each([
  ['the contract', call(FUSD, 'transfer', BOB, MaxUint256), /^ERC20: .* exceeds balance$/],
  ['the chain', { to: BOB, value: toQuantity(MaxUint256) }, /insufficient funds/i],
])('the scan returns the reason why %s would refuse', async (_who, transaction, reason) => {
  expect((await scan(transaction)).simulation).toMatchObject({
    status: 'error',
    error: expect.stringMatching(reason),
  });
});

test('the scan returns the verdict from the settings', async () => {
  const verdict = { reason: 'known_thief', description: 'Takes everything.' };
  await client.changeSettings({ verdict: { result_type: 'malicious', ...verdict } });
  // The transaction is an ordinary transfer of one unit, so nothing but the settings can cause
  // this verdict.
  const { validation } = await scan({ to: BOB, value: '0x1' });
  expect(validation).toMatchObject({ resultType: 'malicious', ...verdict });
});

test('a failed transaction is listed for its sender only, with its fee and the recipient', async () => {
  // One ether in raw units is 10^18, more FUSD units than Alice holds, so the transfer reverts
  // after it has been mined.
  await send(call(FUSD, 'transfer', BOB, parseEther('1')));
  const [failed, ...others] = (await list(ALICE)).items;
  expect(others).toEqual([]);
  // The attempted transfer stays visible, so the recipient is known, but no balance may seem to
  // have changed.
  expect(failed).toMatchObject({
    receiptStatus: 'failed',
    txKind: 'send',
    balanceDiffs: [],
    tokenTransfers: [{ to: BOB }],
  });
  const { gasUsed, gasPriceWei } = failed?.gasInfo ?? {};
  expect(failed?.transactionFeeInNative).toBe((Number(gasUsed) * Number(gasPriceWei)) / 1e18);
  expect((await list(BOB)).items).toEqual([]);
});

test('a listed token keeps its name when its contract breaks', async () => {
  // The byte 0xfe is the EVM's invalid opcode, so every call to the token fails, including those
  // for its name and symbol. The transfer below therefore fails too.
  await client.rpc(2020, 'anvil_setCode', FUSD, '0xfe');
  await send(call(FUSD, 'transfer', BOB, 7));
  expect((await list(ALICE)).items).toMatchObject([
    { receiptStatus: 'failed', tokenTransfers: [{ symbol: 'FUSD' }] },
  ]);
});

test('the name of an unlisted token is read from its contract', async () => {
  const token = { address: `0x${'ab'.repeat(20)}`, name: 'Stranger', symbol: 'STR', decimals: 3 };
  await client.addTokens(2020, [{ ...token, balances: { [ALICE]: '5' } }]);
  // With 3 decimals, 1500 raw units are 1.5 tokens, so the expected value also proves that the
  // decimals were read.
  await send(call(token.address, 'transfer', BOB, 1500));
  expect((await list(ALICE)).items).toMatchObject([
    { balanceDiffs: [{ name: 'Stranger', symbol: 'STR', value: '1.5' }] },
  ]);
});

test('a long history comes in pages, newest first, also while it grows', async () => {
  // 45 past activities and the one sent next make 46, which fill pages of 20, 20 and 6.
  await client.changeSettings({ pastActivities: { [ALICE.toLowerCase()]: 45 } });
  await send({ to: BOB, value: '0x1' });
  const pages = [await list(ALICE)];
  // This transaction arrives after the first page was read. It must neither appear on the later
  // pages nor push an entry from one page to the next.
  await send({ to: BOB, value: '0x2' });
  // Follows the cursor of the page read last, and ends at the first page without one.
  for (let { cursor } = pages[0] ?? {}; cursor; cursor = pages.at(-1)?.cursor) {
    pages.push(await list(ALICE, { cursor }));
  }
  expect(pages.map(({ items }) => items.length)).toEqual([20, 20, 6]);
  const all = pages.flatMap(({ items }) => items);
  // 46 distinct IDs prove that no entry was repeated across pages.
  expect(new Set(all.map(({ sigId }) => sigId)).size).toBe(46);
  const times = all.map(({ blockInfo }) => Number(blockInfo?.blockTimestamp));
  expect(times).toEqual(times.toSorted((one, other) => other - one));
});

test("the transfers of a token include no other token's", async () => {
  // Bob receives this one as well, so only a filter by token can keep it out of the result.
  await send({ to: BOB, value: '0x1' });
  const txHash = await send(call(FUSD, 'transfer', BOB, 7));
  const { items } = await readPage(`2020/transfers/fungible/${FUSD}`, { addresses: [BOB] });
  expect(items).toMatchObject([{ txHash, txKind: 'receive' }]);
});

test('an unknown chain has no history', async () => {
  expect(await list(ALICE, { chain_ids: [77] })).toEqual({ items: [], cursor: undefined });
});

test('a new block is listed only after the delay, however old the sandbox is', async () => {
  await client.changeSettings({ activityDelayMs: 4000 });
  await send({ to: BOB, value: '0x1' });
  expect((await list(ALICE)).items).toEqual([]);
  // The transaction appears without a wait or a new block, so the delay is applied when the list
  // is read.
  await client.changeSettings({ activityDelayMs: 0 });
  expect((await list(ALICE)).items).toHaveLength(1);
});
