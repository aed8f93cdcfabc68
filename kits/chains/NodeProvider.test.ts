/** @jest-environment node */
import { type TransactionRequest, Wallet } from 'ethers';
import { BOB, MNEMONIC } from '../../sandbox/chains/worldMap.ts';
import { createSandboxClient, type SandboxClient } from '../../sandbox/client.ts';
import { type Sandbox, startSandbox } from '../../sandbox/startSandbox.ts';
import { skipPauses } from '../testing/skipPauses';
import type { ChainProvider } from './ChainProvider';
import { ProviderManager } from './ProviderManager';

const RPC = '/chains/1/';
/**
 * A tip of 2 gwei and a limit of 10 gwei for each unit of gas.
 */
const FEES = { maxPriorityFeePerGas: 2n * 10n ** 9n, maxFeePerGas: 10n ** 10n };

let sandbox: Sandbox;
let client: SandboxClient;
let provider: ChainProvider;
let signer: Wallet;

beforeAll(async () => {
  // Port 0 lets the system choose a free port, so several test files can run at the same time.
  sandbox = await startSandbox({ port: 0 });
  client = createSandboxClient(sandbox.url);
  const rpcUrl = `${sandbox.url}/chains/1/rpc`;
  provider = new ProviderManager({ chainConfigs: [] }).getProviderOf({ chainId: 1, rpcUrl });
  signer = new Wallet(Wallet.fromPhrase(MNEMONIC).privateKey, provider);
});
beforeEach(() => client.reset());
afterAll(() => sandbox.stop());

const readNonce = async () =>
  Number(await client.rpc(1, 'eth_getTransactionCount', signer.address, 'latest'));

/**
 * A plain transfer uses exactly 21,000 gas, so no estimate is needed and the fee can be
 * calculated. `request` comes last and can override each field.
 */
const pay = (request: TransactionRequest = {}) =>
  signer.sendTransaction({ to: BOB, value: 1n, gasLimit: 21_000, ...request });

test('a receipt of another transaction is ignored', async () => {
  const { hash } = await pay();
  const set = { '/result/transactionHash': `0x${'ab'.repeat(32)}` };
  // Only the first look gets the wrong hash. `waitForTransaction` treats it like a failed request
  // and looks again a second later.
  await client.addFault(RPC, { rpcMethod: 'eth_getTransactionReceipt', set, times: 1 });
  await expect(provider.waitForTransaction(hash)).resolves.toMatchObject({ hash });
});

test.each([
  ['0x64', 100n],
  [null, 0n],
  ['0x', 0n],
])('with an L1 data fee of %s the receipt has the whole fee', async (l1Fee, dataFee) => {
  // With the old transaction type, the price paid is exactly the given one. 21,000 gas at 10 gwei
  // cost 210,000 gwei, to which the first case adds 0x64, or 100 wei.
  const { hash } = await pay({ type: 0, gasPrice: FEES.maxFeePerGas });
  await client.addFault(RPC, {
    rpcMethod: 'eth_getTransactionReceipt',
    set: { '/result/l1Fee': l1Fee },
  });
  const receipt = await provider.waitForTransaction(hash);
  expect(receipt?.fee).toBe(21_000n * FEES.maxFeePerGas + dataFee);
});

test('a receipt is enough for one confirmation, even if the latest block seems older', async () => {
  const { hash } = await pay();
  await client.addFault(RPC, { rpcMethod: 'eth_blockNumber', json: { result: '0x0' } });
  // A limit of 0 allows a single look. The receipt must be accepted then, although block 0 seems
  // to be the latest.
  await expect(provider.waitForTransaction(hash, 1, 0)).resolves.toMatchObject({ hash });
});

// The first value has 65 hexadecimal digits: it is 2^256, one more than 256 bits can hold. The
// second is negative.
test.each([`0x1${'0'.repeat(64)}`, '-0x1'])('a balance of %s is rejected', async result => {
  await client.addFault(RPC, { rpcMethod: 'eth_getBalance', json: { result }, times: 1 });
  await expect(provider.getBalance(BOB)).rejects.toThrow('Chain 1 gave an impossible number');
});

test.each([200, 500])(
  'the nonce falls back to "latest" only if the node doesn\'t support "pending", with status %s',
  async status => {
    // The fault affects only requests that contain "pending", so the second attempt with "latest"
    // gets through.
    const fault = { rpcMethod: 'eth_getTransactionCount', contains: 'pending', status };
    const refuse = (data: string) => ({ ...fault, json: { error: { code: -32602, data } } });
    await client.addFault(RPC, { ...refuse('Unsupported block tag pending'), times: 1 });
    const count = provider.getTransactionCount(signer.address, 'pending');
    await expect(count).resolves.toBe(await readNonce());
    // This error mentions "pending", too, but doesn't refuse the block tag. The failure must reach
    // the caller.
    await client.addFault(RPC, { ...refuse('the pending one is lost'), times: 1 });
    await expect(provider.getTransactionCount(signer.address, 'pending')).rejects.toThrow();
  },
);

test('detects a mined and a replaced transaction, even after a lost response', async () => {
  // Without automatic mining, both payments stay pending, and the second can replace the first by
  // its higher fee.
  await client.rpc(1, 'evm_setAutomine', false);
  const nonce = await readNonce();
  const overtaken = await pay({ nonce });
  const sent = await pay({ nonce, ...FEES });
  await expect(provider.waitForTransaction(sent.hash, 1, 0)).resolves.toBeNull();
  // Nothing is mined yet, so the account's nonce hasn't moved past this one and the first check
  // already returns `false`.
  await expect(provider.isReplaced(overtaken)).resolves.toBe(false);

  await client.addFault(RPC, { rpcMethod: 'eth_getTransactionReceipt', drop: 'answer', times: 2 });
  const waiting = provider.waitForTransaction(sent.hash);
  await client.rpc(1, 'evm_mine');
  await client.rpc(1, 'evm_setAutomine', true);
  await expect(waiting).resolves.toMatchObject({ hash: sent.hash });
  await expect(provider.isReplaced(sent)).resolves.toBe(false);
  // `isReplaced` asks repeatedly, because several nodes may be behind one URL.
  const pauses = skipPauses(1000);
  // Needs 15 rounds without a receipt, with 14 pauses of a second between them.
  await expect(provider.isReplaced(overtaken)).resolves.toBe(true);
  pauses.mockRestore();
  await client.addFault(RPC, { drop: 'request' });
  // Without an answer, nothing proves a replacement, so the result must be `false`, although it
  // was `true` just before.
  await expect(provider.isReplaced(overtaken)).resolves.toBe(false);
});

test('a payment reaches its node while timers stand still, as on Android behind another app', async () => {
  // Filled in and signed beforehand, because the requests for the missing fields need timers.
  const payment = await signer.populateTransaction({ to: BOB, value: 1n, gasLimit: 21_000 });
  const signed = await signer.signTransaction(payment);
  // From here on, callbacks given to `setTimeout` never run. A request that ethers sends from its
  // timer would hang, so the test passes only if `send` goes straight to the node.
  const timers = jest.spyOn(globalThis, 'setTimeout').mockReturnValue(undefined as never);
  const hash = await provider.send('eth_sendRawTransaction', [signed]);
  // Waiting for the receipt needs timers again.
  timers.mockRestore();
  await expect(provider.waitForTransaction(hash)).resolves.toMatchObject({ hash });
});
