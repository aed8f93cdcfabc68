import { setIsSeedPhraseBackedUp } from 'app/core/settings/settingsSlice';
import { createSecretThunk, typedCreateAsyncThunk } from 'app/core/store/thunks';
import { appUnlocked, walletsMatched } from 'app/core/store/walletEvents';
import { keyValueStore } from 'app/platform/keyValueStore';
import type { AppDispatch } from 'app/shell/store/store';
import { AlreadyExistsError, WalletType, WrongPinError } from 'kits/wallet';
import { toRecords } from '../rules/toRecords';
import { generateAddressesFromSeedPhrase } from '../secrets/discoverAddresses';
import { biometricPasswordStore } from '../secrets/pinStores';
import { changeAccount, setBiometricEnabled } from '../state/authSlice';
import { restoreMarks } from '../state/heldWallets';
import { wipeWallets } from '../state/removeWallets';
import { setMigratedFromLegacy } from '../state/walletSlice';
import { walletModule } from '../walletModule';
import { cleanupLegacyData } from './cleanupLegacyData';
import { detectLegacyWallet, recordMove } from './detectLegacyWallet';
import { type LegacyState, readLegacyState } from './legacyState';
import { findCurrent, nameAccounts } from './nameAccounts';
import { type LegacyWallets, readLegacyWallets } from './readLegacyWallets';

interface LegacyInstall {
  /** The PIN of the older install. It becomes this app's PIN. */
  pinCode: string;
  isBiometricEnabled?: boolean;
}

/**
 * Moves the wallets of an older install into the wallet module. Their encrypted originals stay. The Redux store changes
 * only once everything is moved, so the move can be repeated after any failure.
 */
export const migrateWalletData = createSecretThunk(
  'auth/migrateWalletData',
  async ({ pinCode, isBiometricEnabled = false }: LegacyInstall, { dispatch, rejectWithValue }) => {
    try {
      const wallets = await readWhatIsLeft(pinCode);
      const state = await readLegacyState();
      await openWith(pinCode);
      // Recorded only after the unlock, which fails if there are newer wallets with another PIN. Those must not count
      // as the result of this move.
      await recordMove(keyValueStore, 'begun');
      await addAll(wallets);
      // Biometrics stay on, because the user may have forgotten the PIN.
      if (isBiometricEnabled) await biometricPasswordStore.set(pinCode);
      // A failed cleanup must not keep the owner from the wallets.
      await cleanupLegacyData().catch(error => Log.error('cleanupLegacyData', error));
      // If this can't be checked, the app reminds the user to back up.
      dispatch(setIsSeedPhraseBackedUp(await holdsOnly(wallets).catch(() => false)));
      dispatch(showMoved(state, isBiometricEnabled));
      return { unreadable: wallets.unreadable };
    } catch (error) {
      Log.error('Failed to migrate legacy wallet', error);
      // In the Redux store, the app is still locked. So the wallets are locked again.
      walletModule.lock();
      return rejectWithValue(error);
    }
  },
);

/**
 * Returns the older wallets, or none if they have all been moved already.
 *
 * If the disk was full, the app may have lost its list of wallets after a complete move. It then repeats the move, and
 * the user may have changed the PIN since. So if the PIN opens the app's wallets, but not the older ones, the move was
 * complete. After any other error, some wallets may still have to be moved.
 */
async function readWhatIsLeft(pin: string): Promise<LegacyWallets> {
  try {
    return await readLegacyWallets(pin);
  } catch (error) {
    if (!(error instanceof WrongPinError)) throw error;
    const { isMoveBegun } = await detectLegacyWallet(keyValueStore);
    const isMoved =
      isMoveBegun && (await walletModule.hasWallets()) && (await walletModule.isValidPasscode(pin));
    if (!isMoved) throw error;
    return { phrases: [], privateKeys: [], unreadable: 0 };
  }
}

/** Whether all phrases in the app come from the older install. A newer phrase may not be backed up. */
async function holdsOnly({ phrases }: LegacyWallets): Promise<boolean> {
  const held = walletModule.getWalletByType(WalletType.SEED_PHRASE);
  const seeds = await Promise.all(held.map(wallet => wallet.getSeed()));
  return seeds.every(seed => phrases.some(({ phrase }) => phrase === seed));
}

/**
 * Unlocks the wallet module with the older install's PIN. If the module has wallets already, they must come from an
 * interrupted move: this rejects if they have another PIN.
 */
async function openWith(pin: string): Promise<void> {
  // An interrupted setup or reset may have left a PIN without wallets. `unlock` would reject any other PIN.
  if (!(await walletModule.hasWallets())) await walletModule.clear();
  await walletModule.unlock(pin);
}

async function addAll({ phrases, privateKeys }: LegacyWallets): Promise<void> {
  for (const { phrase, count } of phrases) {
    const addresses = await generateAddressesFromSeedPhrase(phrase, count);
    const accounts = addresses.map((address, index) => ({ address, index }));
    await unlessThere(walletModule.addSeedWallet(phrase, accounts));
  }
  for (const key of privateKeys) await unlessThere(walletModule.addPrivateKeyWallet(key));
}

async function unlessThere(added: Promise<unknown>): Promise<void> {
  try {
    await added;
  } catch (error) {
    if (!(error instanceof AlreadyExistsError)) throw error;
  }
}

/**
 * Adds the moved wallets to the Redux store, and opens the app. Don't await anything between the actions: they must be
 * saved together, and the screen should change only once.
 */
const showMoved = (state: LegacyState, isBiometricEnabled: boolean) => (dispatch: AppDispatch) => {
  const known = { wallets: [], accounts: [] };
  const held = walletModule.getWallets().map(wallet => wallet.getState());
  const records = toRecords(held, known);
  const accounts = nameAccounts(records.accounts, state);
  dispatch(restoreMarks(known));
  dispatch(walletsMatched({ ...records, accounts }));
  dispatch(changeAccount(findCurrent(accounts, state)));
  dispatch(setBiometricEnabled(isBiometricEnabled));
  dispatch(setMigratedFromLegacy(true));
  dispatch(appUnlocked());
};

/**
 * For users who can't open the older wallets any more: the app goes on as on a new device. The older items stay, but
 * aren't offered again until the app is reset.
 */
export const skipLegacyWallets = typedCreateAsyncThunk(
  'auth/skipLegacyWallets',
  async (_: undefined, { dispatch }) => {
    const { isMoveBegun } = await detectLegacyWallet(keyValueStore);
    if (!isMoveBegun && (await walletModule.hasWallets()))
      throw new Error('Newer wallets are here');
    await recordMove(keyValueStore, 'left');
    // An interrupted move may have left wallets with the older PIN. The new PIN for the first new wallet would then
    // count as wrong.
    await dispatch(wipeWallets());
  },
);
