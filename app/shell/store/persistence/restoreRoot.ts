import {
  fitLocalActivities,
  type LocalActivitiesState,
} from 'app/transactions/activity/localActivitiesSlice';
import { detectLegacyWallet } from 'app/wallets/legacy/detectLegacyWallet';
import { walletStore } from 'app/wallets/secrets/BaseKeychainStore';
import { biometricPasswordStore, noAuthenStore } from 'app/wallets/secrets/pinStores';
import type { AuthState } from 'app/wallets/state/authSlice';
import type { WalletSliceState } from 'app/wallets/state/walletSlice';
import type { WalletAccount } from 'app/wallets/walletRecords';
import type { EntryStorage } from './entryStorage';
import { readStoredEntry, type StoredEntry } from './readStoredEntry';
import { migrateRoot, ROOT_VERSION } from './rootMigrations';

type Fields = StoredEntry['state'];

interface InitialState {
  auth: AuthState;
  wallet: WalletSliceState;
  localActivities: LocalActivitiesState;
}

/**
 * Whether the credential store holds wallets that no list names, as on an iPhone where the app was
 * removed and installed again. Nothing while that store doesn't answer, as behind a locked phone.
 */
async function hasUnlistedWallets(): Promise<boolean | undefined> {
  try {
    return (await walletStore.getKeys()).length > 0;
  } catch (error) {
    Log.error('Reading the wallets of the credential store', error);
    return undefined;
  }
}

const NOTHING_UNLISTED = { hasLegacyWallet: false, isWalletListLost: false };

/** What a device may hold whose list of accounts is empty. */
async function findUnlisted({ store }: EntryStorage): Promise<typeof NOTHING_UNLISTED> {
  const [{ hasLegacy, isMoveBegun }, hasWallets] = await Promise.all([
    detectLegacyWallet(store),
    hasUnlistedWallets(),
  ]);
  const isWalletListLost = hasLegacy
    ? // What a broken-off move has left is no lost wallet: the move goes on.
      hasWallets === true && !isMoveBegun
    : // Taken for a newcomer's, the device would be wiped for the first wallet.
      hasWallets !== false;
  return { hasLegacyWallet: hasLegacy, isWalletListLost };
}

/** Each kind of lock keeps the PIN in a place of its own, or leaves it to the person. */
async function findLock(): Promise<Partial<AuthState>> {
  try {
    const [isBiometricEnabled, isLockOff] = await Promise.all([
      biometricPasswordStore.isFilled(),
      noAuthenStore.isFilled(),
    ]);
    return { isBiometricEnabled, appLockEnabled: !isLockOff };
  } catch (error) {
    Log.error('Looking for the PIN entries', error);
    return {};
  }
}

/**
 * Wallets are never out of reach: with no account current, the first one is. The settings of the lock
 * are then lost, or older than the wallets.
 */
async function restoreAuth(
  { ssoResponseUrl: _, ...stored }: Partial<AuthState>,
  first: WalletAccount | undefined,
  isWalletListLost: boolean,
): Promise<Partial<AuthState>> {
  if (stored.currentAccount || !(first || isWalletListLost)) return stored;
  return { ...stored, ...(await findLock()), currentAccount: first ?? null };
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
  const { ids: [firstId = ''] = [], entities = {} } = wallet.accounts ?? {};
  const first = entities[firstId];
  const unlisted = first ? NOTHING_UNLISTED : await findUnlisted(storage);
  const storedAuth = (state.auth ?? {}) as Partial<AuthState>;
  // A move can break off with its account stored, and not yet the list.
  if (unlisted.hasLegacyWallet && !unlisted.isWalletListLost) storedAuth.currentAccount = null;
  const auth = await restoreAuth(storedAuth, first, unlisted.isWalletListLost);
  const localActivities = fitLocalActivities({
    ...initialState.localActivities,
    ...(state.localActivities as object | undefined),
  });
  return { wallet, root: { ...state, auth, wallet, localActivities, app: unlisted } };
}
