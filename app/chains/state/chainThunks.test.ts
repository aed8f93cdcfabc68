/*
 * Runs the network thunks against a test store and checks three things together: the stored ids
 * and switches, the chains that the dApp engine has been told, and the chains of each dApp
 * session. `openWallet` builds that setting anew for each test and replaces the dApp side with
 * small in-memory fakes. Most tests run several thunks in a row, so each expectation builds on the
 * state that the steps before it have left.
 */
import { setSingleChainModeEnabled } from 'app/core/settings/settingsSlice';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import type { ChainConfig } from '../ChainConfig';
import { provideDapps } from '../dappAccess';
import { CHAIN_CONFIGS } from '../defaultChainConfigs';
import { addChainConfig, setActiveChainConfigIds, upsertChainConfigs } from './chainConfigsSlice';
import {
  removeAllCustomRPCs,
  removeCustomRPC,
  resetDefaultActiveNetworks,
  setCustomRPCEnableStatus,
  setDevModeEnableStatus,
  setSingleChainModeEnableStatus,
  updateActiveNetworks,
  updateCurrentChainConfig,
} from './chainThunks';
import { setDevModeEnabled } from './devSettingsSlice';

const MINE = 'https://node.example/key';
/**
 * `CHAIN_CONFIGS` is a map, so the cast only tells the type checker that chain 1 is in it.
 */
const ethereum = CHAIN_CONFIGS.get(1) as ChainConfig;

/** A wallet with Ethereum and a custom network, and with dApps on three sets of chains. */
async function openWallet() {
  const { store } = await openTestStore();
  // The first chain of a session is its current one. The three sessions cover the cases of
  // `activate`: another chain to switch to, no other chain, and no chain at all.
  const sessions = new Map([
    ['both', [1, 2020]],
    ['ethereum', [1]],
    ['none', []],
  ]);
  const engine = { defaultChainId: 2020, supportedChainIds: [2020] };
  // Records the chain ids passed to `handleCurrentChainChanged`, so that a test can also prove
  // that no call was made.
  const followed: number[] = [];
  provideDapps({
    engine: { updateState: changes => void Object.assign(engine, changes) },
    sessionsManager: {
      getAllSessions: () => [...sessions].map(([id, ids]) => ({ id, getChainIds: () => ids })),
      updateSession: async (id, { chainIds }) => sessions.set(id, chainIds),
      deleteSession: async id => sessions.delete(id),
      deleteAllSessions: async () => sessions.clear(),
      handleCurrentChainChanged: chainId => void followed.push(chainId),
    },
  });
  // Without `defaultEnabled`, Ethereum wouldn't be among the selectable networks, and single-chain
  // mode would activate only Kestrel and, if switched on, the custom network.
  store.dispatch(upsertChainConfigs([{ ...ethereum, defaultEnabled: true }]));
  // It shares chain ID 1 with the built-in network but is stored beside it, because the id of a
  // custom network comes from its RPC URL.
  store.dispatch(addChainConfig({ ...ethereum, rpcUrl: MINE, isCustom: true }));

  /** The current network, the active ones, and the switches that are on. */
  const read = () => {
    const { chainConfigs, settings, devSettings } = store.getState();
    const switches = {
      single: settings.singleChainModeEnabled,
      custom: devSettings.customRPCEnabled,
      dev: devSettings.enabled,
    };
    // A switch that is off adds an empty array, which `flatMap` drops. With only `single` and
    // `dev` on, the text is `single,dev`.
    const on = Object.entries(switches).flatMap(([name, isOn]) => (isOn ? name : []));
    return [chainConfigs.currentConfigId, chainConfigs.activeChainConfigIds.join(), on.join()];
  };
  return { store, sessions, engine, followed, read };
}

test('the current chain becomes the default chain of dApps, also after a restart', async () => {
  const { store, engine, followed, read } = await openWallet();
  // `unwrap` would throw if the thunk were rejected, so this also shows that an unknown id isn't
  // an error.
  await store.dispatch(updateCurrentChainConfig('unknown')).unwrap();
  expect(read()).toEqual(['2020', '2020', '']);
  await store.dispatch(updateCurrentChainConfig('1'));
  expect([engine.defaultChainId, store.getState().settings.defaultChainId]).toEqual([1, 1]);
  // Sessions follow the current network only in single-chain mode, which is still off here.
  expect(followed).toEqual([]);
  store.dispatch(setSingleChainModeEnabled(true));
  await store.dispatch(updateCurrentChainConfig(ethereum));
  expect(followed).toEqual([1]);
});

test('changing the active networks moves the current network and the dApps, and disconnects dApps that have none left', async () => {
  const { store, sessions, engine, read } = await openWallet();
  await store.dispatch(updateActiveNetworks({ activeChainConfigIds: ['1', 'gone'] }));
  // `gone` stays in the stored list although no such network exists. It only drops out of the
  // chains that the engine gets.
  expect(read()).toEqual(['1', '1,gone', '']);
  expect(engine).toEqual({ defaultChainId: 1, supportedChainIds: [1] });
  // Both remaining sessions have chain 1 as their current chain and stay untouched, even though
  // `both` still lists 2020. The session without chains is deleted.
  expect([...sessions]).toEqual([
    ['both', [1, 2020]],
    ['ethereum', [1]],
  ]);
  await store.dispatch(updateActiveNetworks({ activeChainConfigIds: ['2020', '1'] }));
  // The current network stays, because it is still in the list. Being first matters only when the
  // current one has to be replaced.
  expect(read()[0]).toBe('1');
  await store.dispatch(updateActiveNetworks({ activeChainConfigIds: ['2020'] }));
  // Chain 1 is no longer active: `both` falls back to 2020, and `ethereum` has nothing left and is
  // deleted.
  expect([...sessions]).toEqual([['both', [2020]]]);
  await store.dispatch(resetDefaultActiveNetworks());
  // `activate` alone would keep `both`, which is on 2020. The thunk doesn't wait for
  // `deleteAllSessions`, but the fake clears the map as soon as it is called.
  expect(sessions.size).toBe(0);
});

test('single-chain mode starts and ends on Kestrel', async () => {
  const { store, engine, followed, read } = await openWallet();
  await store.dispatch(updateCurrentChainConfig('1'));
  await store.dispatch(setSingleChainModeEnableStatus(true));
  // Network 1 was current and is also in the new list, so `activate` leaves it. The `makeCurrent`
  // call after it moves the wallet to Kestrel.
  expect(read()).toEqual(['2020', '2020,1', 'single']);
  await store.dispatch(updateCurrentChainConfig('1'));
  await store.dispatch(setSingleChainModeEnableStatus(false));
  expect(read()).toEqual(['2020', '2020', '']);
  expect(engine).toEqual({ defaultChainId: 2020, supportedChainIds: [2020] });
  expect(store.getState().settings.defaultChainId).toBe(2020);
  // `resetCurrent` informs the sessions without looking at the mode, which has already been
  // switched off by then.
  expect(followed.at(-1)).toBe(2020);
});

test('custom networks switch single-chain mode on, and are switched off with developer mode', async () => {
  const { store, read } = await openWallet();
  store.dispatch(setDevModeEnabled(true));
  await store.dispatch(setCustomRPCEnableStatus(true));
  // The custom switch is stored before the selectable networks are read, which is why the custom
  // network is in the active list.
  expect(read()).toEqual(['2020', `2020,1,${MINE}`, 'single,custom,dev']);
  await store.dispatch(updateCurrentChainConfig(MINE));
  await store.dispatch(setDevModeEnableStatus(false));
  // The wallet leaves the custom network and its switch goes off, but single-chain mode and the
  // list of active ids stay as they were.
  expect(read()).toEqual(['2020', `2020,1,${MINE}`, 'single']);
});

test('the wallet leaves a custom network before it is removed', async () => {
  const { store, read } = await openWallet();
  await store.dispatch(setCustomRPCEnableStatus(true));
  await store.dispatch(updateCurrentChainConfig(MINE));
  store.dispatch(setActiveChainConfigIds([MINE, 'gone', '1']));
  await store.dispatch(removeCustomRPC(MINE));
  // `gone` comes first in the remaining list but has no network, so the search for a new current
  // network skips it and takes 1.
  expect(read().slice(0, 2)).toEqual(['1', 'gone,1']);
  store.dispatch(addChainConfig({ ...ethereum, rpcUrl: MINE, isCustom: true }));
  await store.dispatch(removeAllCustomRPCs());
  // Only the built-in networks are left. The upsert in `openWallet` changed one of them and added
  // none.
  expect(store.getState().chainConfigs.chainConfigs.ids).toHaveLength(CHAIN_CONFIGS.size);
});

test('a change that fails is rejected with its error', async () => {
  const { store } = await openWallet();
  const refuse = () => {
    throw new Error('No dApp answers');
  };
  provideDapps({
    engine: { updateState: refuse },
    sessionsManager: {
      getAllSessions: () => [],
      updateSession: refuse,
      deleteSession: refuse,
      deleteAllSessions: refuse,
      handleCurrentChainChanged: refuse,
    },
  });
  // Switching the mode off calls `handleCurrentChainChanged` through `resetCurrent`. The fake
  // throws there, and `unwrap` rethrows the error that the thunk was rejected with.
  const changed = store.dispatch(setSingleChainModeEnableStatus(false)).unwrap();
  await expect(changed).rejects.toThrow('No dApp answers');
});
