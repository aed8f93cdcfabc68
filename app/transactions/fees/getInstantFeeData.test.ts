/*
 * Checks where fees come from if the fee service can't provide them. For a known network, the node
 * steps in when the service fails. For a custom network, its own node is asked from the start, and
 * the service not at all.
 */
import type { ChainConfig } from 'app/chains/ChainConfig';
import { CHAIN_CONFIGS, DEFAULT_KESTREL_CHAIN_CONFIG } from 'app/chains/defaultChainConfigs';
import { DeviceMemory, openTestStore } from 'app/shell/store/testing/openTestStore';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { getInstantFeeData } from './getInstantFeeData';

const rpcUrl = 'http://localhost:8082/chains/1/rpc?key=my_key';

const sandbox = provideSandbox();

const readGasPrice = async () => String(BigInt(String(await sandbox.rpc(1, 'eth_gasPrice'))));

test.each([
  [
    'a fee cap and a tip',
    'ethereum',
    1,
    {
      maxFeePerGas: '3000000000',
      maxPriorityFeePerGas: '1000000000',
      baseFeePerGas: '2000000000',
    },
  ],
  ['a gas price', 'kestrel', 2020, { gasPrice: '1875000000' }],
])(
  'while the fee service is down, the node of a known network returns %s',
  async (_kind, name, chainId, normal) => {
    // The node's cap of 3 gwei less its tip of 1 gwei gives the base fee of 2 gwei.
    const { store } = await openTestStore();
    const read = async () => {
      await store.dispatch(getInstantFeeData({ chainId }));
      return store.getState().gasEstimation.feeData[chainId];
    };
    // The first read fills the store while the service still responds. For chain 2020 it stores
    // gas prices, which is why the node's gas price is then taken rather than a cap.
    const suggested = await read();
    await sandbox.addFault(`/manager/proxy/public/v1/${name}/gas-suggestion`, { status: 503 });
    // The node suggests just a normal speed, so the other speeds keep the fees of the first read.
    expect(await read()).toEqual({ ...suggested, normal });
  },
);

test.each([
  ['it replaces a known network', 1, rpcUrl],
  ['another network is selected', 4711, '2020'],
])(
  'the fees of a custom network come from its own node, even if %s',
  async (_where, chainId, currentConfigId) => {
    const mine = { ...(CHAIN_CONFIGS.get(1) as ChainConfig), chainId, rpcUrl, isCustom: true };
    const { store } = await openTestStore(
      new DeviceMemory({
        'persist:root': {
          chainConfigs: {
            chainConfigs: {
              ids: ['2020', rpcUrl],
              entities: { 2020: DEFAULT_KESTREL_CHAIN_CONFIG, [rpcUrl]: mine },
            },
            currentConfigId,
            activeChainConfigIds: ['2020', rpcUrl],
          },
          devSettings: { enabled: true, customRPCEnabled: true },
          _persist: { version: 2, rehydrated: true },
        },
      }),
    );
    const mark = await sandbox.mark();
    await store.dispatch(getInstantFeeData({ chainId }));
    // A custom network gets a gas price even if its node also offers a fee cap.
    expect(store.getState().gasEstimation.feeData[chainId]?.normal).toEqual({
      gasPrice: await readGasPrice(),
    });
    const asked = (await sandbox.requestsSince(mark)).map(({ url }) => url);
    // A set, because the provider may send several requests for one answer.
    expect(new Set(asked)).toEqual(new Set(['/chains/1/rpc?key=my_key']));
  },
);
