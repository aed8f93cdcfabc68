import { ChainId } from 'kits/chains';
import type { ChainConfig } from '../ChainConfig';
import { getChainConfigId } from './chainConfigId';

/** Which networks are switched on, by config id. */
export type ActiveNetworks = Record<string, boolean>;

const KESTREL_ID = String(ChainId.KESTREL);

/** Active networks that aren't among those to choose from stay on: nobody can see them there. */
export const getDefaultActiveNetworkState = (
  configs: ChainConfig[],
  activeIds: string[],
): ActiveNetworks =>
  Object.fromEntries([
    ...configs.map(getChainConfigId).map(id => [id, id === KESTREL_ID]),
    ...activeIds.map(id => [id, true]),
  ]);

/** Chain ids in rising order, then custom networks: an object lists its keys like this by itself. */
export const listActiveIds = (networks: ActiveNetworks): string[] =>
  Object.keys(networks).filter(id => networks[id]);

export const hasSameIds = (a: string[], b: string[]): boolean =>
  a.every(id => b.includes(id)) && b.every(id => a.includes(id));
