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

/** Why a network can't be saved, by the field that shows the message. */
export type NetworkFault = Partial<NetworkForm>;

/**
 * Adds a custom network, or changes `edited`. Nothing is stored unless the node responds with the chain ID of the form.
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
    // Checked again: the same network may have been added during the request.
    if (isTaken(config, edited, getState())) return { rpcUrl: label.rpcUrl.existedError };
    await dispatch(storeNetwork(config, edited));
    return undefined;
  };

/**
 * A new network can't have the URL of any other network. An edited one can take the URL of a built-in network, but not
 * of a custom one.
 */
function isTaken(config: ChainConfig, edited: ChainConfig | undefined, state: RootState): boolean {
  const editedId = edited && getChainConfigId(edited);
  return selectSelectableChains(state)
    .filter(other => getChainConfigId(other) !== editedId && (!edited || other.isCustom))
    .some(other => toNodeUrl(other.rpcUrl) === config.rpcUrl);
}

/** Ziveder wallets sign together with the Ziveder service, which accepts only nodes that it trusts. */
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
      // Moves stored data, such as tokens, to the new URL. Only if the chain stays the same, because the data belongs
      // to the chain.
      if (edited?.chainId === config.chainId) dispatch(networkMoved({ from: edited, to: config }));
    }
    // Done for an edited network, too: it may now serve another chain, and this update tells the dApps.
    const { activeChainConfigIds, currentConfigId } = getState().chainConfigs;
    // The stored list lacks the current network if the server has added that network later. Without it in the list,
    // another network would become the current one.
    const withThis = [...new Set([...activeChainConfigIds, currentConfigId, id])];
    await dispatch(updateActiveNetworks({ activeChainConfigIds: withThis }));
    if (!edited || id === currentConfigId) await dispatch(updateCurrentChainConfig(config));
  };
