/** @jest-environment node */
import { DeviceMemory, openTestStore } from 'app/shell/store/testing/openTestStore';
import { ALICE } from '../../../sandbox/chains/worldMap.ts';
import { createSandboxClient } from '../../../sandbox/client.ts';
import { type Sandbox, startSandbox } from '../../../sandbox/startSandbox.ts';
import type { ChainConfig } from '../ChainConfig';
import { CHAIN_CONFIGS, DEFAULT_KESTREL_CHAIN_CONFIG } from '../defaultChainConfigs';
import { setCustomRPCEnabled } from '../state/devSettingsSlice';
import { getProvider } from './getProvider';
import { providerManager } from './providerManager';

let sandbox: Sandbox;

beforeAll(async () => {
  // Port 0 lets the system choose a free one, so the tests read the address from `sandbox.url`.
  sandbox = await startSandbox({ port: 0 });
});
afterAll(() => sandbox.stop());

test('a custom network that was stored earlier can read a balance while the server is off', async () => {
  // The query belongs to the user's URL and must reach the node unchanged, as the request log
  // shows below.
  const rpcUrl = `${sandbox.url}/chains/1/rpc?key=my_key`;
  const mine = { ...(CHAIN_CONFIGS.get(1) as ChainConfig), rpcUrl, isCustom: true };
  // The state is laid out as stored on the device: the built-in network is keyed by chain ID, the
  // custom one by its RPC URL.
  const { store } = await openTestStore(
    new DeviceMemory({
      'persist:root': {
        chainConfigs: {
          chainConfigs: {
            ids: ['2020', rpcUrl],
            entities: { 2020: DEFAULT_KESTREL_CHAIN_CONFIG, [rpcUrl]: mine },
          },
          currentConfigId: rpcUrl,
          activeChainConfigIds: [rpcUrl],
        },
        devSettings: { enabled: true, customRPCEnabled: true },
        _persist: { version: 2, rehydrated: true },
      },
    }),
  );
  const client = createSandboxClient(sandbox.url);
  // Set before the balance is read, so that earlier requests don't count.
  const mark = await client.mark();
  const balance = await getProvider({ chainId: '0x1' }).getBalance(ALICE);
  expect(balance).toBe(BigInt(String(await client.rpc(1, 'eth_getBalance', ALICE, 'latest'))));
  // `toMatchObject` also compares the length of an array, so a second logged request would fail
  // here.
  expect(await client.requestsSince(mark)).toMatchObject([{ url: '/chains/1/rpc?key=my_key' }]);

  // The current custom network has chain ID 1, so 2020 falls through to the manager. `toBe`
  // demands the very same object, not just an equal one.
  expect(getProvider({ chainId: 2020 })).toBe(providerManager.getProvider(2020));
  store.dispatch(setCustomRPCEnabled(false));
  // The error is thrown at once and not through a promise, hence the wrapping function.
  expect(() => getProvider({ chainId: 4711 })).toThrow('No network has the chain id 4711');
});
