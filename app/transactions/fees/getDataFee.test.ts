/*
 * Checks the L1 data fee against a sandbox node on which the oracle's code is replaced by a tiny
 * contract. The fee is read first directly, for a payment and for the creation of a contract, and
 * then as a part of the total that the request hook shows.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { DEFAULT_KESTREL_CHAIN_CONFIG } from 'app/chains/defaultChainConfigs';
import { addChainConfig, setCurrentConfigId } from 'app/chains/state/chainConfigsSlice';
import { setCustomRPCEnabled } from 'app/chains/state/devSettingsSlice';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { ChainId } from 'kits/chains';
import { ALICE, BOB } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import type { TxRequest } from '../requests/TxRequest';
import { useCompleteRequest } from '../requests/useCompleteRequest';
import { calculateTotalFee } from './feeData';
import { getDataFee } from './getDataFee';

const ORACLE = '0x420000000000000000000000000000000000000F';
/** A contract that returns the length of its calldata. */
const MEASURE = '0x365f5260205ff3';

const sandbox = provideSandbox();
const build = async (request: TxRequest) => request;

// The 132 bytes of calldata are a selector of 4, an offset and a length of 32 each, and the 53
// bytes of the unsigned transaction, padded to 64. Without code, the node returns empty data,
// which can't be decoded, so the fee is 0.
test.each([
  ['a rollup', ChainId.BASE, MEASURE, '132', 1],
  ["a rollup that doesn't return it", ChainId.BASE, '0x', '0', 1],
  ['a chain that has none, which gets no request', ChainId.POLYGON, MEASURE, '0', 0],
])('the L1 data fee of %s', async (_which, chainId, code, fee, questions) => {
  const { store, wrapper } = await openTestStore();
  // Whatever the chain ID, the requests go to the sandbox's chain 1, where the oracle's code is
  // set.
  const rpcUrl = 'http://localhost:8082/chains/1/rpc?of=me';
  const mine = { ...DEFAULT_KESTREL_CHAIN_CONFIG, chainId, rpcUrl, isCustom: true };
  store.dispatch(addChainConfig(mine));
  store.dispatch(setCurrentConfigId(rpcUrl));
  store.dispatch(setCustomRPCEnabled(true));
  await sandbox.rpc(1, 'anvil_setCode', ORACLE, code);
  const mark = await sandbox.mark();
  const payment = { chainId, from: ALICE, to: BOB, value: `1${'0'.repeat(18)}` };
  expect(await getDataFee(payment)).toBe(fee);
  expect(await sandbox.requestsSince(mark)).toHaveLength(questions);
  const isTold = fee !== '0';
  // An empty recipient must become `null`, or ethers would refuse to build the transaction.
  expect(Number(await getDataFee({ ...payment, to: '', data: '0xfe' })) > 0).toBe(isTold);

  // The L1 data fee is part of the total fee.
  const subject = { chainId, source: payment, build, customParams: {} };
  const { result } = await renderHook(() => useCompleteRequest(subject), { wrapper });
  await waitFor(() => expect(result.current.totalFee).toBeDefined());
  const { transactionRequest = {}, totalFee } = result.current;
  expect(totalFee?.wei).toBe(`${BigInt(calculateTotalFee(transactionRequest)) + BigInt(fee)}`);
});
