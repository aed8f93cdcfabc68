/** @jest-environment node */
import { type TransactionRequest, Wallet } from 'ethers';
import { BOB, MNEMONIC } from '../../sandbox/chains/worldMap.ts';
import { createSandboxClient, type SandboxClient } from '../../sandbox/client.ts';
import { type Sandbox, startSandbox } from '../../sandbox/startSandbox.ts';
import type { ChainProvider } from './ChainProvider';
import { ProviderManager } from './ProviderManager';

const RPC = '/chains/1/';
const SEND = 'eth_sendRawTransaction';
const FEES = { maxPriorityFeePerGas: 2n * 10n ** 9n, maxFeePerGas: 10n ** 10n };
const TIMED_OUT = { code: -32002, message: 'request timed out' };

let sandbox: Sandbox;
let client: SandboxClient;
let provider: ChainProvider;
/** Soon stops waiting. */
let hasty: ChainProvider;
let signer: Wallet;

const open = (limitMs?: number) =>
  new ProviderManager({ chainConfigs: [], limitMs }).getProviderOf({
    chainId: 1,
    rpcUrl: `${sandbox.url}/chains/1/rpc`,
  });

beforeAll(async () => {
  sandbox = await startSandbox({ port: 0 });
  client = createSandboxClient(sandbox.url);
  provider = open();
  hasty = open(2_000);
  signer = new Wallet(Wallet.fromPhrase(MNEMONIC).privateKey, provider);
});
beforeEach(() => client.reset());
afterAll(() => sandbox.stop());

const readNonce = async () =>
  Number(await client.rpc(1, 'eth_getTransactionCount', signer.address, 'latest'));

const pay = (request: TransactionRequest = {}) =>
  signer.sendTransaction({ to: BOB, value: 1n, gasLimit: 21_000, ...request });

test.each([
  ['the answer to it is lost', { drop: 'answer' }],
  ['it is lost itself', { drop: 'request' }],
  ['its answer is cut off', { malformed: true }],
  ['a server before the chain ran out of time', { json: { error: TIMED_OUT } }],
] as const)('a transaction is mined once when %s', async (_what, fault) => {
  const nonce = await readNonce();
  await client.addFault(RPC, { rpcMethod: SEND, times: 1, ...fault });
  const { hash } = await pay();
  await expect(provider.waitForTransaction(hash)).resolves.toMatchObject({ hash, status: 1 });
  await expect(readNonce()).resolves.toBe(nonce + 1);
});

test.each([
  ['waits', false],
  ['is mined', true],
])(
  'a transaction whose answer is lost counts as sent also while it %s unseen',
  async (_what, isMined) => {
    await client.rpc(1, 'evm_setAutomine', isMined);
    await client.addFault(RPC, { rpcMethod: SEND, drop: 'answer', times: 1 });
    await client.addFault(RPC, { rpcMethod: 'eth_getTransactionByHash', json: { result: null } });
    const { hash } = await pay();
    await client.rpc(1, 'evm_mine');
    await expect(provider.waitForTransaction(hash)).resolves.toMatchObject({ hash, status: 1 });
  },
);

test("another transaction's receipt is none of this one's", async () => {
  const { hash } = await pay();
  const set = { '/result/transactionHash': `0x${'ab'.repeat(32)}` };
  await client.addFault(RPC, { rpcMethod: 'eth_getTransactionReceipt', set, times: 1 });
  await expect(provider.waitForTransaction(hash)).resolves.toMatchObject({ hash });
});

test.each([`0x1${'0'.repeat(64)}`, '-0x1'])('a balance of %s is none', async result => {
  await client.addFault(RPC, { rpcMethod: 'eth_getBalance', json: { result }, times: 1 });
  await expect(provider.getBalance(BOB)).rejects.toThrow('Chain 1 gave an impossible number');
});

test.each([
  ['at once', {}],
  ['after a lost answer', { drop: 'request' }],
] as const)('a transaction that the chain refuses %s has failed', async (_when, fault) => {
  await client.addFault(RPC, { rpcMethod: SEND, times: 1, ...fault });
  await expect(pay({ value: 10n ** 30n })).rejects.toMatchObject({ code: 'INSUFFICIENT_FUNDS' });
});

test('a quiet chain tells of a receipt, or of another transaction in its place', async () => {
  await client.rpc(1, 'evm_setAutomine', false);
  const nonce = await readNonce();
  const overtaken = await pay({ nonce });
  const sent = await pay({ nonce, ...FEES });
  await expect(provider.waitForTransaction(sent.hash, 1, 0)).resolves.toBeNull();
  await expect(provider.isReplaced(overtaken)).resolves.toBe(false);

  await client.addFault(RPC, { rpcMethod: 'eth_getTransactionReceipt', drop: 'answer', times: 1 });
  const waiting = provider.waitForTransaction(sent.hash);
  await client.rpc(1, 'evm_mine');
  await client.rpc(1, 'evm_setAutomine', true);
  await expect(waiting).resolves.toMatchObject({ hash: sent.hash });
  await expect(provider.isReplaced(sent)).resolves.toBe(false);
  // While the chain doesn't answer in time it says no.
  while (!(await hasty.isReplaced(overtaken)));
  await client.addFault(RPC, { drop: 'request' });
  await expect(provider.isReplaced(overtaken)).resolves.toBe(false);
});

test('a transaction that reaches its chain late takes the place of no other', async () => {
  await client.rpc(1, 'evm_setAutomine', false);
  const nonce = await readNonce();
  const mark = await client.mark();
  await client.addFault(RPC, { rpcMethod: SEND, drop: 'request' });
  const fees = { maxPriorityFeePerGas: 10n ** 10n, maxFeePerGas: 10n ** 11n };
  // Nothing has left from there with this nonce.
  const request = { to: BOB, value: 1n, gasLimit: 21_000, nonce, ...fees };
  const paying = signer.connect(hasty).sendTransaction(request);
  while ((await client.requestsSince(mark)).every(({ body }) => !body.includes(SEND)));
  // From another device of the account.
  const other = await client.rpc(1, 'eth_sendTransaction', {
    from: signer.address,
    to: BOB,
    value: '0x7',
    nonce: `0x${nonce.toString(16)}`,
    gasPrice: `0x${(5n * 10n ** 9n).toString(16)}`,
  });
  await client.clearFaults();
  await paying;
  await client.rpc(1, 'evm_mine');
  await expect(provider.getTransactionReceipt(String(other))).resolves.toMatchObject({ status: 1 });
});

test('a transaction whose node fell silent is sent no more by a phone that has slept', async () => {
  const nonce = await readNonce();
  const mark = await client.mark();
  const readAsked = async (method: string) =>
    (await client.requestsSince(mark)).filter(({ body }) => body.includes(method));
  await client.addFault(RPC, { rpcMethod: SEND, drop: 'request', times: 1 });
  await client.addFault(RPC, { rpcMethod: 'eth_getTransactionCount', hold: true });
  // Nothing has left from there with this nonce.
  const request = { to: BOB, value: 1n, gasLimit: 21_000, nonce, ...FEES };
  const paying = signer.connect(open()).sendTransaction(request);
  while ((await readAsked('eth_getTransactionCount')).length === 0);
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3_600_000);
  await client.clearFaults();
  await paying;
  clock.mockRestore();
  expect(await readAsked(SEND)).toHaveLength(1);
});

/** Sends a transaction whose first try is held up for longer than its sender waits. */
async function payLate(request: TransactionRequest = {}) {
  const mark = await client.mark();
  await client.addFault(RPC, { rpcMethod: SEND, hold: true, times: 1 });
  const whole = { to: BOB, value: 1n, gasLimit: 21_000, nonce: await readNonce(), ...FEES };
  const response = await signer.connect(hasty).sendTransaction({ ...whole, ...request });
  const countTries = async () =>
    (await client.requestsSince(mark)).filter(({ body }) => body.includes(SEND)).length;
  while ((await countTries()) < 2);
  return response;
}

test('a transaction that counted as sent and is refused later has failed, too', async () => {
  const { hash } = await payLate({ value: 10n ** 30n });
  await expect(hasty.waitForTransaction(hash)).rejects.toMatchObject({
    code: 'INSUFFICIENT_FUNDS',
  });
});

// The last one: on a busy machine its sender may go on for a while.
test('a transaction that arrives after its sender stopped waiting is mined once', async () => {
  const nonce = await readNonce();
  const { hash } = await payLate();
  await client.clearFaults();
  await expect(provider.waitForTransaction(hash)).resolves.toMatchObject({ hash, status: 1 });
  await expect(readNonce()).resolves.toBe(nonce + 1);
});
