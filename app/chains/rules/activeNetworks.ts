import { ChainId } from 'kits/chains';
import type { ChainConfig } from '../ChainConfig';
import { getChainConfigId } from './chainConfigId';

/** Which networks are switched on, by config id. */
export type ActiveNetworks = Record<string, boolean>;

const KESTREL_ID = String(ChainId.KESTREL);

/**
 * Kestrel and all `activeIds` are on, every other network is off. An active network that is missing in `configs` stays
 * on: the user can't see it in the list.
 */
export const getDefaultActiveNetworkState = (
  configs: ChainConfig[],
  activeIds: string[],
): ActiveNetworks =>
  Object.fromEntries([
    ...configs.map(getChainConfigId).map(id => [id, id === KESTREL_ID]),
    ...activeIds.map(id => [id, true]),
  ]);

/**
 * The ids of the networks that are on. Chain IDs come first, in ascending order, then custom networks: JavaScript
 * orders the keys of an object this way.
 */
export const listActiveIds = (networks: ActiveNetworks): string[] =>
  Object.keys(networks).filter(id => networks[id]);

export const hasSameIds = (a: string[], b: string[]): boolean =>
  a.every(id => b.includes(id)) && b.every(id => a.includes(id));
