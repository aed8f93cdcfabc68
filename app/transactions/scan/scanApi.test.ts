/*
 * Tests the scan hooks against a sandbox server, and counts requests to tell a cached verdict from
 * a new scan. `openPreview` renders the hook as a screen would, and `rerender` then stands for a
 * change of the request. The tests check which changes keep a verdict, which ones drop it, and
 * when a failed simulation is scanned again.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { ALICE, BOB } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { type JsonRpcScan, useJsonRpcScanQuery } from './scanApi';
import { useTransactionScan } from './useTransactionScan';

const SCAN = '/manager/proxy/v3/public/simulate/json-rpc';

const sandbox = provideSandbox();

const send = (transaction: object, url = 'https://wallet.example'): JsonRpcScan => ({
  chainId: 2020,
  url,
  address: ALICE,
  data: { jsonrpc: '2.0', id: 1, method: 'eth_sendTransaction', params: [transaction] },
});

async function openPreview(scan: JsonRpcScan) {
  const { wrapper } = await openTestStore();
  // Refetching on a change of argument is switched on, so a new fee would start a second scan if
  // the hook passed it on.
  return renderHook(
    (shown: JsonRpcScan) => useJsonRpcScanQuery(shown, { refetchOnMountOrArgChange: true }),
    {
      initialProps: scan,
      wrapper,
    },
  );
}

/**
 * The value is 10^18 in hexadecimal, which the scan reports as -1000000000000000000.
 */
const payment = { from: ALICE, to: BOB, value: '0xde0b6b3a7640000' };

test('a new fee or nonce starts no other scan', async () => {
  const mark = await sandbox.mark();
  const { result, rerender } = await openPreview(send({ ...payment, gasPrice: '0x1', nonce: 1 }));
  await waitFor(() => expect(result.current.data?.validation.resultType).toBe('benign'));
  expect(result.current.data?.simulation).toMatchObject({
    assetsDiffs: [{ symbol: 'KEL', rawValue: '-1000000000000000000', usdValue: '-1.85' }],
    recipient: BOB,
    isNativeTransfer: true,
  });
  await rerender(send({ ...payment, gasPrice: '0x2', nonce: 2 }));
  expect(result.current.data).toBeDefined();
  // Gives an unwanted second request time to arrive. Without the wait, the count could pass too
  // early.
  await act(() => new Promise(resolve => setTimeout(resolve, 50)));
  expect(await sandbox.requestsSince(mark)).toHaveLength(1);
});

test.each([
  ['another amount', send({ ...payment, value: '0x1' }), 'benign'],
  ['another site', send(payment, 'https://drainer.example'), 'malicious'],
])('a verdict does not count for %s', async (_what, next, verdict) => {
  const { result, rerender } = await openPreview(send(payment));
  await waitFor(() => expect(result.current.data).toBeDefined());
  // Set before the rerender, so that the next scan is still pending while the test checks that the
  // old verdict is gone.
  await sandbox.addFault(SCAN, { hold: true });
  await rerender(next);
  expect(result.current).toMatchObject({ data: undefined, isLoading: true });
  await sandbox.clearFaults();
  await waitFor(() => expect(result.current.data?.validation.resultType).toBe(verdict));
});

test.each([
  ['benign', 2, 'success'],
  // A malicious verdict stays: the site could behave harmlessly in a second scan.
  ['malicious', 1, 'error'],
])(
  'a %s request whose simulation fails is scanned %d× by the time that its chain accepts it',
  async (result_type, times, status) => {
    const validation = { status: 'success', result_type };
    const simulation = { status: 'error', error: 'ERC20: insufficient allowance' };
    // Only the first scan gets this answer. A second one reaches the sandbox's usual reply, whose
    // simulation succeeds.
    await sandbox.addFault(SCAN, { json: { simulation, validation }, times: 1 });
    const mark = await sandbox.mark();
    const { wrapper } = await openTestStore();
    const transaction = { ...payment, chainId: 2020 };
    const { result, rerender } = await renderHook(
      ({ isTaken }: { isTaken: boolean }) => useTransactionScan(transaction, undefined, isTaken),
      { wrapper, initialProps: { isTaken: false } },
    );
    await waitFor(() => expect(result.current.data?.simulation.status).toBe('error'));
    await rerender({ isTaken: true });
    await waitFor(() => expect(result.current.data?.simulation.status).toBe(status));
    // For the malicious row the status is "error" from the start, so only this pause would reveal
    // a late second scan.
    await act(() => new Promise(resolve => setTimeout(resolve, 50)));
    const requests = await sandbox.requestsSince(mark);
    expect(requests.filter(({ url }) => url === SCAN)).toHaveLength(times);
  },
);
