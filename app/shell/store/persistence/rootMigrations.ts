import { CHAIN_CONFIGS } from 'app/chains/defaultChainConfigs';
import { ChainId } from 'kits/chains/ChainId';
import { isRecord } from './fitStored';
import type { StoredEntry } from './readStoredEntry';

export const ROOT_VERSION = 2;

type State = StoredEntry['state'];

const KESTREL = String(ChainId.KESTREL);

/**
 * Whether the chain is in the app's default table, or in the list that an earlier version of the app had fetched from
 * the server and stored.
 */
function isKnownChain(id: string, { chainConfigs }: State): boolean {
  if (CHAIN_CONFIGS.has(Number(id))) return true;
  const stored = isRecord(chainConfigs) ? chainConfigs.chainConfigs : undefined;
  return isRecord(stored) && isRecord(stored.entities) && id in stored.entities;
}

/** Active networks used to be chain IDs in the settings. Now they are config IDs in `chainConfigs`. */
function moveActiveNetworks(state: State): State {
  if (!isRecord(state.settings)) throw new TypeError('No stored settings');
  const { activeNetworks, ...settings } = state.settings;
  if (!Array.isArray(activeNetworks)) throw new TypeError('No list of active networks');
  const ids = [...new Set(activeNetworks.map(String))].filter(id => isKnownChain(id, state));
  const activeChainConfigIds = ids.includes(KESTREL) ? ids : [KESTREL, ...ids];
  const chainConfigs = { ...(state.chainConfigs as object | undefined), activeChainConfigIds };
  return { ...state, settings, chainConfigs };
}

export function migrateRoot({ version, state }: StoredEntry): State {
  if (version >= ROOT_VERSION || Object.keys(state).length === 0) return state;
  try {
    return moveActiveNetworks(state);
  } catch (error) {
    Log.error('Migration failed', error);
    return state;
  }
}
