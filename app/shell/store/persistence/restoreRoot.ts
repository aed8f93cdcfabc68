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
 * Whether the credential store holds wallets that are in no list, as on an iPhone where the app was removed and
 * installed again. `undefined` if the credential store can't be read, as on a locked phone.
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

/** Looks for wallets on a device whose list of accounts is empty. */
async function findUnlisted({ store }: EntryStorage): Promise<typeof NOTHING_UNLISTED> {
  const [{ hasLegacy, isMoveBegun }, hasWallets] = await Promise.all([
    detectLegacyWallet(store),
    hasUnlistedWallets(),
  ]);
  const isWalletListLost = hasLegacy
    ? // Wallets from an interrupted migration aren't lost: the migration continues.
      hasWallets === true && !isMoveBegun
    : // An unknown result counts as lost, too: otherwise, creating a first wallet would wipe the wallets.
      hasWallets !== false;
  return { hasLegacyWallet: hasLegacy, isWalletListLost };
}

/**
 * Finds out which lock is on by where the PIN is stored: in `biometricPasswordStore` for biometrics, in `noAuthenStore`
 * while the lock is off, and nowhere if the user types it.
 */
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
 * If there are wallets but no current account, makes the first account current, so that the user can reach them. The
 * settings of the lock are then lost or outdated, too. They are restored by looking where the PIN is stored.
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
 * The wallets are stored twice: in the root entry and in an entry of their own. Both are read together here, so that
 * the wallets' own entry wins, whichever is restored first.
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
  // An interrupted migration may have stored the current account, but not the list of wallets. So it must be repeated.
  if (unlisted.hasLegacyWallet && !unlisted.isWalletListLost) storedAuth.currentAccount = null;
  const auth = await restoreAuth(storedAuth, first, unlisted.isWalletListLost);
  const localActivities = fitLocalActivities({
    ...initialState.localActivities,
    ...(state.localActivities as object | undefined),
  });
  return { wallet, root: { ...state, auth, wallet, localActivities, app: unlisted } };
}
