import type { EntryStorage } from './entryStorage';
import { fitStored, isRecord } from './fitStored';

export const NO_VERSION = -1;

interface EntryForm {
  key: string;
  version?: number;
  /** A stored field is dropped if its type differs from the one here, such as a text instead of a list. */
  initialState: object;
  /** 1 if the entry stores the fields of a slice, 2 if it stores whole slices, like the root entry. */
  levels: 1 | 2;
}

export interface StoredEntry {
  version: number;
  state: Record<string, unknown>;
}

const EMPTY: StoredEntry = { version: NO_VERSION, state: {} };

/** An entry is a JSON object whose members are JSON texts. If one is broken, only that member is lost. */
function parseMembers(text: string) {
  const state: Record<string, unknown> = {};
  let isDamaged = false;
  let members: unknown;
  try {
    members = JSON.parse(text);
  } catch {
    return { state, isDamaged: true };
  }
  if (!isRecord(members)) return { state, isDamaged: true };
  for (const [name, member] of Object.entries(members)) {
    try {
      state[name] = JSON.parse(String(member));
    } catch {
      isDamaged = true;
    }
  }
  return { state, isDamaged };
}

function getVersion(marker: unknown): number {
  return isRecord(marker) && typeof marker.version === 'number' ? marker.version : NO_VERSION;
}

/**
 * Reads what is readable of an entry, and never rejects. A damaged entry is copied before it is overwritten. An entry
 * of a later version of the app stays as it is.
 */
export async function readStoredEntry(
  storage: EntryStorage,
  { key, version = NO_VERSION, initialState, levels }: EntryForm,
): Promise<StoredEntry> {
  const item = `persist:${key}`;
  try {
    const text = await storage.getItem(item);
    if (text === null) return EMPTY;
    const members = parseMembers(text);
    const { _persist, ...state } = members.state;
    const storedVersion = getVersion(_persist);
    if (storedVersion > version) {
      storage.leaveAlone(item);
      return EMPTY;
    }
    const { fitting, isDamaged } = fitStored({ ...initialState }, state, levels);
    if (members.isDamaged || isDamaged) {
      await storage.putAside(item, text).catch(error => Log.error('Copying an entry', error));
    }
    return { version: storedVersion, state: fitting };
  } catch (error) {
    Log.error(`Reading ${item}`, error);
    return EMPTY;
  }
}
