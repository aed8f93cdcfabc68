import { act, renderHook, waitFor } from '@testing-library/react-native';
import { openTestStore } from 'app/shell/store/openTestStore';
import { ALICE, BOB } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { findDoubt } from './scanAnswer';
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
  return renderHook(
    (shown: JsonRpcScan) => useJsonRpcScanQuery(shown, { refetchOnMountOrArgChange: true }),
    {
      initialProps: scan,
      wrapper,
    },
  );
}

const payment = { from: ALICE, to: BOB, value: '0xde0b6b3a7640000' };

test('another fee is the same request, and is not scanned again', async () => {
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
  await act(() => new Promise(resolve => setTimeout(resolve, 50)));
  expect(await sandbox.requestsSince(mark)).toHaveLength(1);
});

test.each([
  ['another amount', send({ ...payment, value: '0x1' }), 'benign'],
  ['another site', send(payment, 'https://drainer.example'), 'malicious'],
])('a verdict does not count for %s', async (_what, next, verdict) => {
  const { result, rerender } = await openPreview(send(payment));
  await waitFor(() => expect(result.current.data).toBeDefined());
  await sandbox.addFault(SCAN, { hold: true });
  await rerender(next);
  expect(result.current).toMatchObject({ data: undefined, isLoading: true });
  await sandbox.clearFaults();
  await waitFor(() => expect(result.current.data?.validation.resultType).toBe(verdict));
});

test.each(['benign', 'warning'])(
  'what would fail is scanned again, and read anew once it no longer would (%s)',
  async result_type => {
    const simulation = { status: 'error', error: 'ERC20: insufficient allowance' };
    const validation = { status: 'success', result_type, reason: 'A new contract' };
    await sandbox.addFault(SCAN, { json: { simulation, validation }, times: 1 });
    await sandbox.addFault(SCAN, { json: { simulation: { status: 'success' }, validation } });
    const { wrapper } = await openTestStore();
    const { result } = await renderHook(() => useTransactionScan({ ...payment, chainId: 2020 }), {
      wrapper,
    });
    await waitFor(() => expect(result.current.data?.simulation.status).toBe('error'));
    const doubt = findDoubt(result.current.data);
    await waitFor(() => expect(result.current.data?.simulation.status).toBe('success'));
    expect(findDoubt(result.current.data)).not.toBe(doubt);
  },
);

test('what would do harm stays forbidden, though it would fail as well', async () => {
  const simulation = { status: 'error' };
  const validation = { status: 'success', result_type: 'malicious' };
  await sandbox.addFault(SCAN, { json: { simulation, validation }, times: 1 });
  const { wrapper } = await openTestStore();
  const { result } = await renderHook(() => useTransactionScan({ ...payment, chainId: 2020 }), {
    wrapper,
  });
  await waitFor(() => expect(result.current.data).toBeDefined());
  await act(() => new Promise(resolve => setTimeout(resolve, 3500)));
  expect(result.current.data?.validation.resultType).toBe('malicious');
});

test('it is still said to fail while a further scan gets no answer', async () => {
  const simulation = { status: 'error' };
  const validation = { status: 'success', result_type: 'benign' };
  await sandbox.addFault(SCAN, { json: { simulation, validation }, times: 1 });
  await sandbox.addFault(SCAN, { status: 429 });
  const { wrapper } = await openTestStore();
  const { result } = await renderHook(() => useTransactionScan({ ...payment, chainId: 2020 }), {
    wrapper,
  });
  await waitFor(() => expect(result.current.data).toBeDefined());
  await act(() => new Promise(resolve => setTimeout(resolve, 3500)));
  expect(result.current).toMatchObject({ data: { simulation }, error: undefined });
});
