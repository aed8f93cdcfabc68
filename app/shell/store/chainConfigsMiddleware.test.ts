/*
 * Checks what the middleware passes to the provider manager when a chain, the current chain or the
 * stored state changes. Each test clears the calls of one shared spy, acts on a test store, and
 * compares the whole list of calls, so an extra update fails as well.
 */
import { DEFAULT_CHAIN_CONFIGS } from 'app/chains/defaultChainConfigs';
import { providerManager } from 'app/chains/providers/providerManager';
import {
  editChainConfig,
  setActiveChainConfigIds,
  setCurrentConfigId,
} from 'app/chains/state/chainConfigsSlice';
import { setSingleChainModeEnabled } from 'app/core/settings/settingsSlice';
import { DeviceMemory, openTestStore } from './testing/openTestStore';

const updateConfigs = jest.spyOn(providerManager, 'updateConfigs');

/**
 * Gives one item per call: the ids of the passed chains, or else the passed current id.
 */
const given = () =>
  updateConfigs.mock.calls.map(([{ chainConfigs, currentChainConfigId }]) =>
    chainConfigs ? chainConfigs.map(({ chainId }) => chainId) : currentChainConfigId,
  );

test('a changed chain updates the provider manager at once, with all chains, enabled or not', async () => {
  const { store } = await openTestStore();
  updateConfigs.mockClear();
  store.dispatch(editChainConfig({ id: '56', changes: { defaultEnabled: false } }));
  expect(given()).toEqual([DEFAULT_CHAIN_CONFIGS.map(({ chainId }) => chainId)]);
});

test('the provider manager follows the current chain in single-chain mode only', async () => {
  const { store } = await openTestStore();
  updateConfigs.mockClear();
  store.dispatch(setActiveChainConfigIds(['2020', '1']));
  store.dispatch(setCurrentConfigId('1'));
  store.dispatch(setSingleChainModeEnabled(true));
  // Turning the mode on passes nothing by itself, because the current id is the same before and
  // after that action.
  expect(given()).toEqual([]);
  store.dispatch(setCurrentConfigId('56'));
  expect(given()).toEqual(['56']);
});

test('the provider manager gets the restored chains, including custom networks', async () => {
  const base = { chainId: 8453, rpcUrl: 'https://base.example' };
  const mine = { chainId: 4711, rpcUrl: 'https://mine.example/', isCustom: true };
  const chains = { ids: ['8453', mine.rpcUrl], entities: { 8453: base, [mine.rpcUrl]: mine } };
  // Cleared before the store opens, because restoring happens while it opens.
  updateConfigs.mockClear();
  await openTestStore(
    new DeviceMemory({
      'persist:root': { chainConfigs: { chainConfigs: chains }, _persist: { version: 2 } },
    }),
  );
  // The stored list replaces the default chains instead of joining them.
  expect(given()).toEqual([[8453, 4711]]);
});
