import { setDefaultChainId, setSingleChainModeEnabled } from 'app/core/settings/settingsSlice';
import { store } from 'app/core/store/access';
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { networkMoved } from 'app/core/store/walletEvents';
import type { AppDispatch } from 'app/shell/store/store';
import type { ChainConfig } from '../ChainConfig';
import { getDapps } from '../dappAccess';
import { DEFAULT_KESTREL_CHAIN_CONFIG } from '../defaultChainConfigs';
import { providerManager } from '../providers/providerManager';
import { getChainConfigId } from '../rules/chainConfigId';
import {
  KESTREL_CONFIG_ID,
  removeChainConfig,
  removeChainConfigs,
  selectAllChainConfigs,
  setActiveChainConfigIds,
  setCurrentConfigId,
  upsertChainConfigs,
} from './chainConfigsSlice';
import { setCustomRPCEnabled, setDevModeEnabled } from './devSettingsSlice';
import {
  getChainConfigById,
  getDefaultActiveChainConfigIds,
  isCustomRPCEnabled,
} from './readChains';
import {
  selectCurrentChainConfig,
  selectIsSingleChain,
  selectSelectableChains,
} from './selectChains';

/**
 * Stores the networks that the server offers. If a network has a new RPC URL, `networkMoved` is dispatched, so that
 * other slices move the data that they stored under the old URL.
 */
export const updateOfferedChains = (offered: ChainConfig[]) => (dispatch: AppDispatch) => {
  const known = offered.map(config => getChainConfigById(getChainConfigId(config)));
  dispatch(upsertChainConfigs(offered));
  for (const [index, to] of offered.entries()) {
    const from = known[index];
    if (from && from.rpcUrl !== to.rpcUrl) dispatch(networkMoved({ from, to }));
  }
};

/** A thunk that runs `change`. If it fails, the thunk is rejected with the error. */
const createChange = <Argument = void>(
  type: string,
  change: (argument: Argument) => void | Promise<void>,
  failureName = type,
) =>
  typedCreateAsyncThunk<void, Argument>(type, async (argument, { rejectWithValue }) => {
    try {
      await change(argument);
    } catch (error) {
      Log.error(failureName, error);
      return rejectWithValue(error);
    }
  });

/** Takes a network or its config id. */
export const updateCurrentChainConfig = createChange<ChainConfig | string>(
  'chainConfigs/updateCurrentChainConfig',
  makeCurrent,
);

export const resetCurrentChainConfig = createChange(
  'chainConfigs/resetCurrentChainConfig',
  resetCurrent,
);

export const updateActiveNetworks = createChange<{ activeChainConfigIds: string[] }>(
  'settings/updateActiveNetworks',
  ({ activeChainConfigIds }) => activate(activeChainConfigIds),
);

export const resetDefaultActiveNetworks = createChange(
  'settings/resetDefaultActiveNetworks',
  activateDefault,
);

export const setSingleChainModeEnableStatus = createChange<boolean>(
  'settings/preferences/single-chain-mode',
  setSingleChain,
  'setSingleChainModeEnableStatus',
);

export const setCustomRPCEnableStatus = createChange<boolean>(
  'devSettings/setCustomRPCEnableStatus',
  setCustomRpc,
);

export const setDevModeEnableStatus = createChange<boolean>(
  'devSettings/disableDevMode',
  setDevMode,
);

export const removeCustomRPC = createChange<string>(
  'devSettings/removeCustomRPC',
  removeCustom,
  'removeCustomRPC error',
);

export const removeAllCustomRPCs = createChange(
  'chainConfigs/removeALlCustomRPCs',
  removeAllCustom,
);

// The functions below change the networks, and inform the connected dApps. They read the old state first. Then they
// change the store, before they wait for any dApp.

/** Makes a network the current one. An unknown id changes nothing. */
function makeCurrent(target: ChainConfig | string): void {
  const config = typeof target === 'string' ? getChainConfigById(target) : target;
  if (!config) return;
  store.dispatch(setCurrentConfigId(getChainConfigId(config)));
  serveDapps(config.chainId);
  if (selectIsSingleChain(store.getState())) {
    getDapps().sessionsManager.handleCurrentChainChanged(config.chainId);
  }
}

function resetCurrent(): void {
  const { chainId } = DEFAULT_KESTREL_CHAIN_CONFIG;
  store.dispatch(setCurrentConfigId(KESTREL_CONFIG_ID));
  getDapps().sessionsManager.handleCurrentChainChanged(chainId);
  serveDapps(chainId);
  providerManager.updateConfigs({ currentChainConfigId: KESTREL_CONFIG_ID });
}

/** Sets the chain that dApps may use even if it isn't active. It is kept after a restart. */
function serveDapps(defaultChainId: number): void {
  store.dispatch(setDefaultChainId(defaultChainId));
  getDapps().engine.updateState({ defaultChainId });
}

/**
 * Makes exactly these networks active. A dApp whose chain is no longer active switches to another of its chains, or is
 * disconnected if none of them is active.
 */
async function activate(ids: string[]): Promise<void> {
  const { currentConfigId } = store.getState().chainConfigs;
  store.dispatch(setActiveChainConfigIds(ids));
  const [first] = ids;
  if (first !== undefined && !ids.includes(currentConfigId)) makeCurrent(first);

  const { engine, sessionsManager } = getDapps();
  const supportedChainIds = ids.flatMap(id => getChainConfigById(id)?.chainId ?? []);
  if (supportedChainIds.length > 0) engine.updateState({ supportedChainIds });
  await Promise.all(
    sessionsManager.getAllSessions().map(async session => {
      const [current, ...others] = session.getChainIds();
      if (current !== undefined && supportedChainIds.includes(current)) return;
      const chainIds = others.filter(id => supportedChainIds.includes(id));
      if (chainIds.length > 0) await sessionsManager.updateSession(session.id, { chainIds });
      else await sessionsManager.deleteSession(session.id);
    }),
  );
}

async function activateDefault(): Promise<void> {
  try {
    await activate(getDefaultActiveChainConfigIds());
  } finally {
    getDapps()
      .sessionsManager.deleteAllSessions()
      .catch(error => Log.error('resetDefaultActiveNetworks', error));
  }
}

async function setSingleChain(isOn: boolean): Promise<void> {
  store.dispatch(setSingleChainModeEnabled(isOn));
  if (isOn) {
    const activated = activate(selectSelectableChains(store.getState()).map(getChainConfigId));
    makeCurrent(KESTREL_CONFIG_ID);
    return activated;
  }
  resetCurrent();
  providerManager.updateConfigs({ currentChainConfigId: undefined });
  const activated = activate([KESTREL_CONFIG_ID]);
  store.dispatch(setCustomRPCEnabled(false));
  return activated;
}

/** Only one custom network is used at a time, so switching them on also starts single-chain mode. */
async function setCustomRpc(isOn: boolean): Promise<void> {
  store.dispatch(setCustomRPCEnabled(isOn));
  if (isOn) return setSingleChain(true);
  const state = store.getState();
  if (selectIsSingleChain(state) && selectCurrentChainConfig(state)?.isCustom) {
    makeCurrent(KESTREL_CONFIG_ID);
  }
}

async function setDevMode(isOn: boolean): Promise<void> {
  const changed = !isOn && isCustomRPCEnabled() ? setCustomRpc(false) : undefined;
  store.dispatch(setDevModeEnabled(isOn));
  return changed;
}

/** If the network is the current one, another becomes current before it is removed. */
function removeCustom(id: string): void {
  const { activeChainConfigIds, currentConfigId } = store.getState().chainConfigs;
  const remaining = activeChainConfigIds.filter(activeId => activeId !== id);
  if (remaining.length < activeChainConfigIds.length) {
    store.dispatch(setActiveChainConfigIds(remaining));
  }
  if (id === currentConfigId) makeCurrent(remaining.find(getChainConfigById) ?? KESTREL_CONFIG_ID);
  store.dispatch(removeChainConfig(id));
}

function removeAllCustom(): void {
  const configs = selectAllChainConfigs(store.getState().chainConfigs.chainConfigs);
  const custom = configs.filter(({ isCustom }) => isCustom);
  store.dispatch(removeChainConfigs(custom.map(getChainConfigId)));
}
