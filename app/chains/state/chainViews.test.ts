/*
 * Checks which networks the readers and selectors return from one store, depending on what the
 * server has enabled, whether custom networks are on, and whether single-chain mode is on. The
 * `get…` functions read the current state themselves, while the selectors are given it, so tests
 * dispatch first and then ask both. `openWithChains` supplies the usual starting point, and a few
 * tests call the pure list rules directly with their own networks.
 */
import { setSingleChainModeEnabled } from 'app/core/settings/settingsSlice';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import type { ChainConfig } from '../ChainConfig';
import { DEFAULT_CHAIN_CONFIGS } from '../defaultChainConfigs';
import { getChainConfigId } from '../rules/chainConfigId';
import {
  listOfferedChains,
  listSelectableChains,
  sortChainConfigs,
} from '../rules/selectableChains';
import {
  addChainConfig,
  setActiveChainConfigIds,
  setCurrentConfigId,
  upsertChainConfigs,
} from './chainConfigsSlice';
import { setCustomRPCEnabled } from './devSettingsSlice';
import {
  getActiveChainConfigIds,
  getAllChainConfigs,
  getChainConfigFromChainId,
  getDefaultChainConfig,
  isProxyChainConfigId,
} from './readChains';
import {
  selectActiveChainConfigs,
  selectChainByChainId,
  selectSelectableChains,
  selectSignedNetworkName,
} from './selectChains';

/**
 * The cast hides a missing chain from the type checker, so use only ids that are in the default
 * list.
 */
const byChain = (id: number) =>
  DEFAULT_CHAIN_CONFIGS.find(({ chainId }) => chainId === id) as ChainConfig;

const custom: ChainConfig = {
  ...byChain(1),
  displayName: 'Mine',
  rpcUrl: 'HTTPS://Node.example',
  isCustom: true,
};
/**
 * The id is the normalised form of the RPC URL: scheme and host in lower case, with a closing
 * slash. Ids written by hand in a test must have this form to match.
 */
const CUSTOM_ID = 'https://node.example/';

const names = (configs: ChainConfig[]) => configs.map(({ displayName }) => displayName);

/** A store with one custom network, in which the server has enabled Ethereum and Base, but not Kestrel. */
async function openWithChains() {
  const { store } = await openTestStore();
  // Base is passed before Ethereum, yet the lists below have Ethereum first. Upserting networks
  // that are already stored leaves their order alone.
  const enabled = [8453, 1].map(id => ({ ...byChain(id), defaultEnabled: true }));
  store.dispatch(upsertChainConfigs([{ ...byChain(2020), defaultEnabled: false }, ...enabled]));
  store.dispatch(addChainConfig(custom));
  return store;
}

test('a fresh install offers Kestrel alone before the server has answered', async () => {
  const { store } = await openTestStore();
  // The default networks are stored from the start, but none counts as offered until the server
  // has enabled it. Kestrel is the exception in the lists for choosing a network, as the next
  // lines show.
  expect(getAllChainConfigs()).toEqual([]);
  expect(getChainConfigFromChainId(2020)).toBeUndefined();
  expect(names(getAllChainConfigs({ includeCustom: true }))).toEqual(['Kestrel Mainnet']);
  expect(names(selectSelectableChains(store.getState()))).toEqual(['Kestrel Mainnet']);
  expect(getActiveChainConfigIds()).toEqual(['2020']);
});

test('a staging build offers every network', () => {
  const all = [...DEFAULT_CHAIN_CONFIGS, custom];
  // Here no network has been enabled by a server. The environment alone makes the built-in ones
  // count as offered, while the custom one is still left out.
  expect(listOfferedChains(all, 'staging')).toEqual(DEFAULT_CHAIN_CONFIGS);
  expect(listSelectableChains(all, true, 'staging')).toEqual(all);
});

test('custom networks can be selected only while they are switched on', async () => {
  const store = await openWithChains();
  const offered = ['Ethereum Mainnet', 'Base Mainnet'];
  expect(names(getAllChainConfigs())).toEqual(offered);
  // `includeCustom` doesn't depend on the switch for custom networks, which is still off here. The
  // selector below does.
  expect(names(getAllChainConfigs({ includeCustom: true }))).toEqual([
    'Kestrel Mainnet',
    ...offered,
    'Mine',
  ]);
  expect(names(selectSelectableChains(store.getState()))).toEqual(['Kestrel Mainnet', ...offered]);
  store.dispatch(setCustomRPCEnabled(true));
  expect(names(selectSelectableChains(store.getState()))).toEqual([
    'Kestrel Mainnet',
    ...offered,
    'Mine',
  ]);
});

test('the current custom network replaces the built-in one of its chain while custom networks are on', async () => {
  const store = await openWithChains();
  store.dispatch(setCurrentConfigId(CUSTOM_ID));
  // The custom network is already current, but it is ignored until the switch is on.
  expect(getChainConfigFromChainId('1')?.displayName).toBe('Ethereum Mainnet');
  store.dispatch(setCustomRPCEnabled(true));
  // A chain ID may be a number, a decimal string or a hexadecimal string: `1` and `0x1` find the
  // same chain.
  expect(getChainConfigFromChainId('0x1')?.displayName).toBe('Mine');
  expect(selectChainByChainId(store.getState(), 1)?.displayName).toBe('Mine');
  // With `true` as third argument the selector returns the built-in network, even while the custom
  // one is current.
  expect(selectChainByChainId(store.getState(), 1, true)?.displayName).toBe('Ethereum Mainnet');
  expect(getDefaultChainConfig(1)?.displayName).toBe('Ethereum Mainnet');
  // An id without a network counts as a proxy id, because only a stored network marked as custom
  // gives `false`.
  expect([isProxyChainConfigId(CUSTOM_ID), isProxyChainConfigId('x')]).toEqual([false, true]);
});

test('a review also names the known chain that shares its chain id with a custom network', async () => {
  const store = await openWithChains();
  const nameOf = (chainId: number) => selectSignedNetworkName(store.getState(), chainId);
  expect(nameOf(1)).toBe('Ethereum Mainnet');
  store.dispatch(setCustomRPCEnabled(true));
  store.dispatch(setCurrentConfigId(CUSTOM_ID));
  // The custom name comes first, and the built-in name of chain 1 follows in brackets, so that
  // both are visible.
  expect(nameOf(1)).toBe('Mine (Ethereum Mainnet)');
  // No built-in network has chain ID 4711, so there is no second name to add.
  const penny = { ...custom, rpcUrl: 'https://penny.example/', chainId: 4711 };
  store.dispatch(addChainConfig(penny));
  store.dispatch(setCurrentConfigId(getChainConfigId(penny)));
  expect(nameOf(4711)).toBe('Mine');
});

test('the wallet uses all active networks that exist, or only the current one in single-chain mode', async () => {
  const store = await openWithChains();
  store.dispatch(setActiveChainConfigIds(['2020', '56', 'x', CUSTOM_ID]));
  // 56 counts although the server hasn't enabled it here, since being active is enough. `x` has no
  // network, and the custom one is left out until its switch is on.
  expect(getActiveChainConfigIds()).toEqual(['2020', '56']);
  store.dispatch(setCustomRPCEnabled(true));
  expect(getActiveChainConfigIds()).toEqual(['2020', '56', CUSTOM_ID]);
  store.dispatch(setSingleChainModeEnabled(true));
  store.dispatch(setCurrentConfigId('1'));
  // Network 1 isn't in the active list. Single-chain mode ignores that list and takes the current
  // network.
  expect(getActiveChainConfigIds()).toEqual(['1']);
  store.dispatch(setCurrentConfigId('x'));
  // If the current id leads to no network, Kestrel takes its place, so the result isn't empty.
  expect(getActiveChainConfigIds()).toEqual(['2020']);
});

test("a selector returns the same list while the state that it reads doesn't change", async () => {
  const store = await openWithChains();
  const views = [selectActiveChainConfigs, selectSelectableChains];
  const before = views.map(view => view(store.getState()));
  store.dispatch(setCurrentConfigId('1'));
  // `toBe` compares identity, not content. The dispatch made a new state, and a selector that
  // built a new array from it would make React components render again for nothing.
  for (const [index, view] of views.entries()) expect(view(store.getState())).toBe(before[index]);
});

test('custom networks and those without a priority come last, in their original order', () => {
  const chain = (displayName: string, priority?: number, isCustom?: boolean) => ({
    ...byChain(1),
    displayName,
    priority,
    isCustom,
  });
  // A has the lowest number but is custom, so its priority is ignored. It stays ahead of X only
  // because it was ahead in the input.
  const sorted = sortChainConfigs([
    chain('A', 0, true),
    chain('Base', 5),
    chain('X'),
    chain('Eth', 1),
  ]);
  expect(names(sorted)).toEqual(['Eth', 'Base', 'A', 'X']);
});

test('a custom network with an invalid URL has that text as its id', () => {
  // This text can't be parsed as a URL, so it is used unchanged instead of being normalised like
  // `CUSTOM_ID`.
  expect(getChainConfigId({ ...custom, rpcUrl: 'no url' })).toBe('no url');
});
