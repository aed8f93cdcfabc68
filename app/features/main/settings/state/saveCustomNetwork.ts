import type { ChainConfig } from 'app/chains/ChainConfig';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { addChainConfig, editChainConfig } from 'app/chains/state/chainConfigsSlice';
import {
  removeCustomRPC,
  updateActiveNetworks,
  updateCurrentChainConfig,
} from 'app/chains/state/chainThunks';
import { selectSelectableChains } from 'app/chains/state/selectChains';
import { networkMoved } from 'app/core/store/walletEvents';
import appLabels from 'app/design-system/labels/appLabels';
import { device } from 'app/platform/device';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { mpcApi } from 'app/wallets/ziveder/state/mpcApi';
import { tryGetChainId } from 'kits/chains';
import { WalletType } from 'kits/wallet/WalletType';
import {
  isBlockedOnPhones,
  type NetworkForm,
  type NetworkFormValues,
  toChainConfig,
  toNodeUrl,
} from '../rules/networkForm';

const label = appLabels.addEditCustomRpc;

/** What keeps a network from being saved, by the field that it is said at. */
export type NetworkFault = Partial<NetworkForm>;

/**
 * Adds a network of the user's own, or changes `edited`. Its node is asked first: what it says of itself
 * counts. Until then nothing is stored.
 */
export const saveCustomNetwork =
  (form: NetworkFormValues, edited?: ChainConfig) =>
  async (dispatch: AppDispatch, getState: () => RootState): Promise<NetworkFault | undefined> => {
    const config = toChainConfig(form);
    if (isTaken(config, edited, getState())) return { rpcUrl: label.rpcUrl.existedError };
    if (!(await dispatch(isAllowed(config.rpcUrl)))) {
      return { rpcUrl: label.rpcUrl.notWhitelistedError };
    }
    const chainId = await tryGetChainId(config.rpcUrl);
    if (chainId === 'silent') return { rpcUrl: label.rpcUrl.silentError };
    if (chainId === undefined) {
      const { notSecureError, noChainIdError } = label.rpcUrl;
      const isBlocked = isBlockedOnPhones(config.rpcUrl, device.isIOS);
      return { rpcUrl: isBlocked ? notSecureError : noChainIdError };
    }
    if (chainId !== config.chainId) {
      return { chainId: appLabels.formatString(label.chainId.notMatchError, chainId) };
    }
    // While the node was asked, the same network may have been added.
    if (isTaken(config, edited, getState())) return { rpcUrl: label.rpcUrl.existedError };
    await dispatch(storeNetwork(config, edited));
    return undefined;
  };

/** A network of the user's own may be changed to the address of a built-in one, but not be a second one. */
function isTaken(config: ChainConfig, edited: ChainConfig | undefined, state: RootState): boolean {
  const editedId = edited && getChainConfigId(edited);
  return selectSelectableChains(state)
    .filter(other => getChainConfigId(other) !== editedId && (!edited || other.isCustom))
    .some(other => toNodeUrl(other.rpcUrl) === config.rpcUrl);
}

/** A Ziveder wallet signs with its service, which talks to the nodes that it trusts only. */
const isAllowed = (rpcUrl: string) => async (dispatch: AppDispatch, getState: () => RootState) => {
  if (getState().auth.currentAccount?.type !== WalletType.MPC) return true;
  const { validateRPCUrl } = mpcApi.endpoints;
  const request = validateRPCUrl.initiate(rpcUrl, { subscribe: false, forceRefetch: true });
  const { data } = await dispatch(request);
  return data?.status === 'OK';
};

const storeNetwork =
  (config: ChainConfig, edited: ChainConfig | undefined) =>
  async (dispatch: AppDispatch, getState: () => RootState) => {
    const id = getChainConfigId(config);
    const editedId = edited && getChainConfigId(edited);
    if (id === editedId) {
      dispatch(editChainConfig({ id, changes: config }));
    } else {
      if (editedId) await dispatch(removeCustomRPC(editedId));
      dispatch(addChainConfig(config));
      // What was kept of another chain says nothing about this one.
      if (edited?.chainId === config.chainId) dispatch(networkMoved({ from: edited, to: config }));
    }
    // Also for a network that is there already: its chain may be another one now, which dApps follow.
    const { activeChainConfigIds, currentConfigId } = getState().chainConfigs;
    // The current one isn't listed when the server offered it later, and would lose its place.
    const withThis = [...new Set([...activeChainConfigIds, currentConfigId, id])];
    await dispatch(updateActiveNetworks({ activeChainConfigIds: withThis }));
    if (!edited || id === currentConfigId) await dispatch(updateCurrentChainConfig(config));
  };
