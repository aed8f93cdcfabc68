/*
 * Runs the hook against a sandbox chain and checks which request, fees and error it reports as its
 * source, the user's choices and the chain's answers change. `complete` renders the hook with a
 * test store, and faults added to the sandbox then delay, fail or replace the answers of the
 * chain. Some tests shorten the renewal interval through `mockPause` to watch later renewals as
 * well as the first result.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { sleepAsync } from 'app/design-system/time/waiting';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { ALICE, BOB, MALLORY } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import type { CustomParams } from '../fees/feeData';
import type { TxRequest } from './TxRequest';
import { type RequestFailure, useCompleteRequest } from './useCompleteRequest';

/**
 * A token contract of the sandbox. It reverts with a reason if a transfer exceeds the balance, and
 * without one if the function is unknown.
 */
const DOLLAR = '0x0001000000000000000000000000000000000001';

/**
 * Jest lets a mock factory use an outer variable only if its name begins with "mock". A changed
 * value also holds for the tests after it.
 */
let mockPause = 15_000;
jest.mock('../fees/gasEstimationSaga', () =>
  Object.defineProperty(
    { ...jest.requireActual('../fees/gasEstimationSaga') },
    'FETCH_INTERVAL_MS',
    {
      // The hook reads the interval whenever it sets its timer, so a getter lets a test change it.
      // A plain value would be fixed when the module is loaded.
      get: () => mockPause,
    },
  ),
);

const sandbox = provideSandbox();

const payment: TxRequest = { chainId: 1, from: ALICE, to: BOB, value: '1' };
/** Calls a function that the contract doesn't have. */
const call: TxRequest = { chainId: 1, from: ALICE, to: BOB, data: '0xdeadbeef' };

async function complete(source: TxRequest, customParams: CustomParams = {}) {
  const { wrapper } = await openTestStore();
  // Created once per call, outside the render callback: the hook's effect depends on `build`, so a
  // new function on each render would start the request over.
  const build = async (request: TxRequest) => request;
  return renderHook(
    (now: { source: TxRequest; customParams: CustomParams }) =>
      useCompleteRequest({ chainId: 1, build, ...now }),
    { wrapper, initialProps: { source, customParams } },
  );
}

test('a late response for the previous recipient is ignored', async () => {
  const { result, rerender } = await complete(payment);
  await waitFor(() => expect(result.current.transactionRequest).toMatchObject({ to: BOB }));
  // Only one response is delayed, to hold up the request for the value 2 until the recipient has
  // changed.
  await sandbox.addFault('/chains/1', { delayMs: 300, times: 1 });
  await rerender({ source: { ...payment, value: '2' }, customParams: {} });
  await rerender({ source: { ...payment, to: ALICE }, customParams: {} });
  expect(result.current).toMatchObject({ transactionRequest: undefined, isInitialized: false });
  await waitFor(() => expect(result.current.transactionRequest).toMatchObject({ to: ALICE }));
  // Longer than the delay of 300 ms, so the late response has arrived before the last check.
  await act(() => sleepAsync(400));
  expect(result.current.transactionRequest).toMatchObject({ to: ALICE });
});

test('another speed, gas limit or nonce takes effect at once, without a request', async () => {
  const { result, rerender } = await complete(payment);
  await waitFor(() => expect(result.current.transactionRequest).toBeDefined());
  const normal = result.current.transactionRequest;
  const ask = jest.spyOn(globalThis, 'fetch');
  // Passes the same `payment` object again. A copy would count as a new source and discard the
  // completed request.
  await rerender({
    source: payment,
    customParams: { speed: 'fast', gasLimit: '50000', nonce: 99 },
  });
  const { transactionRequest, proposal, totalFee } = result.current;
  expect(transactionRequest).toMatchObject({ ...payment, gasLimit: '50000', nonce: 99 });
  // The proposal takes on the new speed, but keeps the gas limit and nonce from before the user's
  // changes.
  expect(proposal).toMatchObject({ gasLimit: normal?.gasLimit, nonce: normal?.nonce });
  expect(Number(transactionRequest?.maxFeePerGas)).toBeGreaterThan(Number(normal?.maxFeePerGas));
  expect(totalFee?.wei).toBe(String(50_000n * BigInt(transactionRequest?.maxFeePerGas ?? 0)));
  expect(ask).not.toHaveBeenCalled();
  ask.mockRestore();
});

test('a gas price in a site’s request is replaced by the shown fee cap', async () => {
  const { result } = await complete({ ...payment, gasPrice: '7', gasLimit: '30000' });
  await waitFor(() => expect(result.current.transactionRequest).toBeDefined());
  const { gasPrice, maxFeePerGas } = result.current.transactionRequest ?? {};
  // Without a fee cap, `Number` would give NaN and the comparison `false`, so this also proves
  // that there is one.
  expect([gasPrice, Number(maxFeePerGas) > 7]).toEqual([undefined, true]);
});

// The first row expects no error: gas limit and nonce are given, so only the fees are lacking.
// Rows without a path rely on the chain's own answer, such as for a value of 10^30 wei, more than
// the account has.
test.each<[string, string | undefined, TxRequest, RequestFailure | undefined, number?]>([
  ['the fees are unknown', '/', { ...payment, gasLimit: '30000', nonce: 7 }, undefined],
  ['the node fails to estimate the gas of a call', '/chains/1', call, { kind: 'unprepared' }],
  ["the node doesn't support gas estimates", '/chains/1', call, { kind: 'unserved' }, 403],
  ['the call would revert', undefined, { ...call, to: DOLLAR }, { kind: 'refused' }],
  [
    'the call would revert with a reason',
    undefined,
    { ...call, to: DOLLAR, data: `0xa9059cbb${BOB.slice(2).padStart(64, '0')}${'f'.repeat(64)}` },
    { kind: 'refused', reason: '“ERC20: transfer amount exceeds balance”' },
  ],
  [
    "the account can't afford the call",
    undefined,
    { ...call, value: `1${'0'.repeat(30)}` },
    { kind: 'unaffordable' },
  ],
])('no request is complete if %s', async (_why, path, source, error, status = 500) => {
  if (path) await sandbox.addFault(path, { status });
  const { result } = await complete(source);
  // Waits for this flag because the request is `undefined` from the start, which would prove
  // nothing.
  await waitFor(() => expect(result.current.isInitialized).toBe(true));
  expect(result.current.transactionRequest).toBeUndefined();
  expect(result.current.error).toEqual(error);
});

test('a payment keeps its higher gas limit while the node can’t estimate it', async () => {
  mockPause = 300;
  const estimate = { rpcMethod: 'eth_estimateGas' };
  // The first estimate is 0x186a0, or 100,000 gas, and later ones fail. Other methods still work,
  // so the nonce can be loaded.
  await sandbox.addFault('/chains/1', { ...estimate, json: { result: '0x186a0' }, times: 1 });
  await sandbox.addFault('/chains/1', { ...estimate, json: { error: { message: 'Bad gateway' } } });
  const { result } = await complete(payment);
  await waitFor(() => expect(result.current.transactionRequest).toBeDefined());
  await act(() => sleepAsync(1000));
  const { transactionRequest, totalFee } = result.current;
  expect(transactionRequest).toMatchObject({ gasLimit: '100000' });
  // The reserve also pays for half of the gas above the usual 21,000.
  const price = BigInt(transactionRequest?.maxFeePerGas ?? 0);
  // Of 100,000 gas, 79,000 is above the usual 21,000. Half of that is 39,500, which makes a
  // reserve of 139,500.
  expect(totalFee).toMatchObject({ wei: `${100_000n * price}`, reserve: `${139_500n * price}` });

  // The next step of the same send uses the same gas limit.
  const { result: next } = await complete({ ...payment, value: '2' });
  await waitFor(() => expect(next.current.transactionRequest).toBeDefined());
  expect(next.current.transactionRequest).toMatchObject({ value: '2', gasLimit: '100000' });
});

// 0x186a0 is 100,000, which becomes 150,000. 0xa7d8c1 is 11,000,001 and stays as it is, where half
// as much again would be about 16.5 million.
test.each([
  ['a call gets half as much gas again as estimated', call, '0x186a0', '150000'],
  [
    'a call gets only the estimated gas if more could exceed the limit of Ethereum',
    call,
    '0xa7d8c1',
    '11000001',
  ],
  ['a payment gets the usual gas if 0 is estimated', { ...payment, to: MALLORY }, '0x0', '21000'],
])('%s', async (_what, source, estimate, gasLimit) => {
  const json = { result: estimate };
  await sandbox.addFault('/chains/1', { rpcMethod: 'eth_estimateGas', json });
  const { result } = await complete(source);
  await waitFor(() => expect(result.current.transactionRequest).toBeDefined());
  expect(result.current.transactionRequest).toMatchObject({ gasLimit });
});

test('a payment to a contract gets an estimated gas limit, even if the site set the usual one', async () => {
  // With code at BOB's address, a plain payment runs that code and needs more than the usual gas.
  await sandbox.rpc(1, 'anvil_setCode', BOB, '0x60006000a000');
  // A limit equal to the usual one is dropped before completion, so the chain is asked. Any other
  // limit from a site would be kept.
  const { result } = await complete({ ...payment, gasLimit: '21000' });
  await waitFor(() => expect(result.current.transactionRequest).toBeDefined());
  expect(Number(result.current.transactionRequest?.gasLimit)).toBeGreaterThan(21_000);
});

test('a complete request stays while the chain doesn’t respond, and goes when the chain refuses it', async () => {
  mockPause = 300;
  const { result } = await complete({ ...call, data: '0x' });
  await waitFor(() => expect(result.current.transactionRequest).toBeDefined());
  // At a pause of 300 ms, a renewal falls within this second and fails. A status of 500 is no
  // refusal, so the last good request stays and no error is shown.
  await act(async () => {
    await sandbox.addFault('/chains/1', { status: 500 });
    await sleepAsync(1000);
  });
  expect(result.current).toMatchObject({ error: undefined, transactionRequest: { to: BOB } });

  await act(async () => {
    // The code changes before the faults are cleared, so the first renewal that gets through
    // already meets a contract that refuses the call.
    await sandbox.rpc(1, 'anvil_setCode', BOB, '0xfe');
    await sandbox.clearFaults();
  });
  // After a failure the hook waits `RETRY_MS` instead of the mocked pause, so the refusal may take
  // a while to show. It replaces even a request that was complete.
  await waitFor(() =>
    expect(result.current).toMatchObject({
      error: { kind: 'refused' },
      transactionRequest: undefined,
    }),
  );
});
