/** @jest-environment node */
import { Interface, MaxUint256, toQuantity } from 'ethers';
import { transformScanJsonRpcResponse } from '../../../app/transactions/scan/scanAnswer';
import { ALICE, BOB } from '../../chains/worldMap.ts';
import { createSandboxClient, type SandboxClient } from '../../client.ts';
import { restoreNodeFetch } from '../../restoreNodeFetch.ts';
import { type Sandbox, startSandbox } from '../../startSandbox.ts';

let sandbox: Sandbox;
let client: SandboxClient;

beforeAll(async () => {
  restoreNodeFetch();
  // Port 0 lets the system choose a free port, so the tests must take the address from
  // `sandbox.url`. Starting may take longer than Jest's usual five seconds, hence the longer
  // limit.
  sandbox = await startSandbox({ port: 0 });
  client = createSandboxClient(sandbox.url);
}, 30_000);
// The tests share one sandbox, so without this a verdict set by one would reach the next.
beforeEach(() => client.reset());
afterAll(() => sandbox.stop());

const FUSD = '0x2020000000000000000000000000000000000001';
const BIRD = '0x2020000000000000000000000000000000000721';
const NEST = '0x2020000000000000000000000000000000001155';
const methods = new Interface([
  'function transfer(address to, uint256 value)',
  'function approve(address spender, uint256 value)',
  'function setApprovalForAll(address spender, bool approved)',
  'function safeTransferFrom(address from, address to, uint256 id)',
  'function safeTransferFrom(address from, address to, uint256 id, uint256 value, bytes data)',
]);
/**
 * `safeTransferFrom` is overloaded, and ethers can't choose between the two by the bare name, so
 * the full signatures are needed.
 */
const SEND_ONE = 'safeTransferFrom(address,address,uint256)';
const SEND_SOME = 'safeTransferFrom(address,address,uint256,uint256,bytes)';
const call = (to: string, method: string, ...args: unknown[]) => ({
  to,
  data: methods.encodeFunctionData(method, args),
});

/** What the wallet understands of the answer. */
async function scan(transaction: object) {
  // The key header is required, because scans are among the keyed routes. The user's address goes
  // out in lower case while `from` keeps its capitals, so the server has to treat both as the same
  // account.
  const answer = await fetch(`${sandbox.url}/manager/proxy/v3/public/simulate/json-rpc`, {
    method: 'POST',
    headers: { api_key: 'sandbox' },
    body: JSON.stringify({
      params: { chain_id: 2020, user_address: ALICE.toLowerCase(), app_domain: 'wallet.example' },
      data: { method: 'eth_sendTransaction', params: [{ from: ALICE, ...transaction }] },
    }),
  });
  // The app's own parser reads the answer, so the expectations below use its camelCase names, and
  // a change of format on either side shows up here.
  return transformScanJsonRpcResponse(await answer.json());
}

// The last three columns are the symbol, the signed raw amount and the standard. For the ERC-721
// the 3 is a token ID and the amount is -1; for the ERC-1155 the 5 is the ID and 4 copies leave.
test.each([
  ['coins', { to: BOB, value: toQuantity(5) }, 'KEL', '-5', 'native'],
  ['a token', call(FUSD, 'transfer', BOB, 7), 'FUSD', '-7', 'erc20'],
  ['an ERC-721', call(BIRD, SEND_ONE, ALICE, BOB, 3), 'BIRD', '-1', 'erc721'],
  ['some of an ERC-1155', call(NEST, SEND_SOME, ALICE, BOB, 5, 4, '0x'), 'NEST', '-4', 'erc1155'],
])('sending %s shows what leaves and who gets it', async (_what, transaction, ...expected) => {
  const [symbol, rawValue, tokenStandard] = expected;
  // `toMatchObject` compares the length of arrays too, so an extra asset or exposure fails the
  // test.
  expect((await scan(transaction)).simulation).toMatchObject({
    txKind: 'send',
    txLabel: 'Send',
    recipient: BOB,
    isNativeTransfer: tokenStandard === 'native',
    assetsDiffs: [{ symbol, rawValue, tokenStandard, direction: 'out' }],
    exposures: [],
  });
});

// Approvals move nothing, so the assets stay empty. Amounts are raw, not scaled by the token's
// decimals, and the highest possible one is written out as a number.
test.each([
  ['an amount', call(FUSD, 'approve', BOB, 1_500_000), { approval: '1500000' }],
  ['all there is', call(FUSD, 'approve', BOB, MaxUint256), { approval: `${MaxUint256}` }],
  ['a collection', call(BIRD, 'setApprovalForAll', BOB, true), { approvalForAll: true }],
])('an approval of %s shows who gets it', async (_what, transaction, exposure) => {
  expect((await scan(transaction)).simulation).toMatchObject({
    txLabel: 'Approve',
    assetsDiffs: [],
    exposures: [{ address: BOB, ...exposure }],
  });
});

// The 5 that leave also arrive, and the asset is still listed, with a change of 0.
test('a transfer to oneself changes nothing', async () => {
  expect((await scan({ to: ALICE, value: '0x5' })).simulation).toMatchObject({
    txKind: 'self',
    recipient: ALICE,
    assetsDiffs: [{ rawValue: '0' }],
  });
});

// Both ask for more than ALICE has. The first is reverted by the token with its own message, the
// second is turned down for lack of coins before any contract is involved.
test.each([
  ['the contract', call(FUSD, 'transfer', BOB, MaxUint256), /^ERC20: .* exceeds balance$/],
  ['the chain', { to: BOB, value: toQuantity(MaxUint256) }, /insufficient funds/i],
])('what %s refuses fails with its reason', async (_who, transaction, reason) => {
  expect((await scan(transaction)).simulation).toMatchObject({
    status: 'error',
    error: expect.stringMatching(reason),
  });
});

test('a test sets the verdict', async () => {
  const verdict = { reason: 'known_thief', description: 'Takes everything.' };
  // The setting takes the place of the verdict by domain, which for "wallet.example" would be
  // benign. `result_type` is kept apart from `verdict` because the app renames it to `resultType`.
  await client.changeSettings({ verdict: { result_type: 'malicious', ...verdict } });
  const { validation } = await scan({ to: BOB, value: '0x1' });
  expect(validation).toMatchObject({ resultType: 'malicious', ...verdict });
});
