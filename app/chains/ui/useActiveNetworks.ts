import { useAppSelector } from 'app/core/store/hooks';
import { dispatchAfterInteraction } from 'app/core/store/thunks';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { useMemo, useState } from 'react';
import { getDefaultActiveNetworkState, hasSameIds, listActiveIds } from '../rules/activeNetworks';
import { getChainConfigId } from '../rules/chainConfigId';
import { updateActiveNetworks } from '../state/chainThunks';
import { useAllChainConfigs } from './useChainConfigs';

/**
 * The list in which the user switches networks on and off. `apply` stores the user's changes. If the stored networks
 * change in the meantime, the user's changes are discarded.
 */
export function useActiveNetworks(onUpdate?: (activeIds: string[]) => Promise<void>) {
  const configs = useAllChainConfigs();
  const storedIds = useAppSelector(state => state.chainConfigs.activeChainConfigIds);
  const stored = useMemo(
    () => getDefaultActiveNetworkState(configs, storedIds),
    [configs, storedIds],
  );
  const [edited, setEdited] = useState({ storedIds, networks: stored });
  // Compares the ids, not `stored`: that also changes when the server's list arrives while the user chooses.
  const networks = edited.storedIds === storedIds ? edited.networks : stored;

  const flip = (id: string) =>
    setEdited({ storedIds, networks: { ...networks, [id]: !networks[id] } });

  const apply = () => {
    const activeChainConfigIds = listActiveIds(networks);
    if (hasSameIds(activeChainConfigIds, storedIds)) return;
    dispatchAfterInteraction(updateActiveNetworks({ activeChainConfigIds }), () =>
      onUpdate?.(activeChainConfigIds),
    );
    const active = configs.filter(config => networks[getChainConfigId(config)]);
    trackingManager.sendEvent(
      TrackingActionType.Noop,
      TrackingCategory.Settings,
      'Users active other chains',
      { action_properties: { activeNetworks: [...new Set(active.map(({ chainId }) => chainId))] } },
    );
  };
  return { configs, networks, flip, apply };
}
