import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import type { ChainConfig } from '../ChainConfig';
import * as changes from './changeChains';

/** An operation whose failure is its rejected value. */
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

/** Takes a network or its id. */
export const updateCurrentChainConfig = createChange<ChainConfig | string>(
  'chainConfigs/updateCurrentChainConfig',
  changes.makeCurrent,
);

export const resetCurrentChainConfig = createChange(
  'chainConfigs/resetCurrentChainConfig',
  changes.resetCurrent,
);

export const updateActiveNetworks = createChange<{ activeChainConfigIds: string[] }>(
  'settings/updateActiveNetworks',
  ({ activeChainConfigIds }) => changes.activate(activeChainConfigIds),
);

export const resetDefaultActiveNetworks = createChange(
  'settings/resetDefaultActiveNetworks',
  changes.activateDefault,
);

export const setSingleChainModeEnableStatus = createChange<boolean>(
  'settings/preferences/single-chain-mode',
  changes.setSingleChain,
  'setSingleChainModeEnableStatus',
);

export const setCustomRPCEnableStatus = createChange<boolean>(
  'devSettings/setCustomRPCEnableStatus',
  changes.setCustomRpc,
);

export const setDevModeEnableStatus = createChange<boolean>(
  'devSettings/disableDevMode',
  changes.setDevMode,
);

export const removeCustomRPC = createChange<string>(
  'devSettings/removeCustomRPC',
  changes.removeCustom,
  'removeCustomRPC error',
);

export const removeAllCustomRPCs = createChange(
  'chainConfigs/removeALlCustomRPCs',
  changes.removeAllCustom,
);
