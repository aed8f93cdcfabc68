import type { AuthState } from 'app/wallets/state/authSlice';
import type { WalletSliceState } from 'app/wallets/state/walletSlice';
import type { EntryStorage } from './entryStorage';
import { readStoredEntry, type StoredEntry } from './readStoredEntry';
import { migrateRoot, ROOT_VERSION } from './rootMigrations';

type Fields = StoredEntry['state'];

interface InitialState {
  auth: AuthState;
  wallet: WalletSliceState;
}

/** Accounts are never out of reach: with none current, the first one is. */
function restoreAuth(stored: Partial<AuthState> | undefined, wallet: Partial<WalletSliceState>) {
  const { ssoResponseUrl: _, ...auth } = stored ?? {};
  if (auth.currentAccount || !wallet.accounts) return auth;
  const { ids, entities } = wallet.accounts;
  const first = ids[0] === undefined ? undefined : entities[ids[0]];
  return first ? { ...auth, currentAccount: first } : auth;
}

async function isWalletListLost(storage: EntryStorage, wallet: Partial<WalletSliceState>) {
  if (wallet.accounts?.ids.length) return false;
  const isUnread = ['persist:root', 'persist:wallet'].some(key => storage.isLeftAlone(key));
  if (!wallet.accounts && isUnread) return true;
  return (await storage.hasCopies().catch(() => false)) && hasKeys();
}

/** A damaged list may break off before its first account: only the credential store knows. */
async function hasKeys(): Promise<boolean> {
  try {
    const { walletStore } = await import('app/wallets/secrets/BaseKeychainStore');
    return (await walletStore.getKeys()).length > 0;
  } catch {
    // Taken for a newcomer's, the device would be wiped for the first wallet.
    return true;
  }
}

/**
 * The wallets are kept twice, in the root entry and in one of their own. Both are read here
 * together, so that the own entry prevails whichever is put into the state first.
 */
export async function restoreRoot(storage: EntryStorage, initialState: InitialState) {
  const [root, own] = await Promise.all([
    readStoredEntry(storage, { key: 'root', version: ROOT_VERSION, initialState, levels: 2 }),
    readStoredEntry(storage, { key: 'wallet', initialState: initialState.wallet, levels: 1 }),
  ]);
  const state: Fields = migrateRoot(root);
  const { _persist: _, ...copy } = (state.wallet ?? {}) as Fields;
  const wallet: Partial<WalletSliceState> = { ...copy, ...own.state };
  return {
    wallet,
    root: {
      ...state,
      auth: restoreAuth(state.auth as Partial<AuthState> | undefined, wallet),
      wallet,
      app: { isWalletListLost: await isWalletListLost(storage, wallet) },
    },
  };
}
