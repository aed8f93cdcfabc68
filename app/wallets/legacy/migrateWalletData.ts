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
  /** Its PIN, which becomes the app's. */
  pinCode: string;
  isBiometricEnabled?: boolean;
}

/**
 * Moves the wallets of an older install into the wallet module. Its items stay where they are. Until all is
 * moved the store knows of nothing, and after whatever breaks it off it can be run again.
 */
export const migrateWalletData = createSecretThunk(
  'auth/migrateWalletData',
  async ({ pinCode, isBiometricEnabled = false }: LegacyInstall, { dispatch, rejectWithValue }) => {
    try {
      const wallets = await readWhatIsLeft(pinCode);
      const state = await readLegacyState();
      await openWith(pinCode);
      // Not before: newer wallets behind another PIN would count as what this move has left.
      await recordMove(keyValueStore, 'begun');
      await addAll(wallets);
      // Its owner may know no other way in.
      if (isBiometricEnabled) await biometricPasswordStore.set(pinCode);
      // What can't be removed mustn't keep an owner from the wallets.
      await cleanupLegacyData().catch(error => Log.error('cleanupLegacyData', error));
      // In doubt the reminder comes.
      dispatch(setIsSeedPhraseBackedUp(await holdsOnly(wallets).catch(() => false)));
      dispatch(showMoved(state, isBiometricEnabled));
      return { unreadable: wallets.unreadable };
    } catch (error) {
      Log.error('Failed to migrate legacy wallet', error);
      // For the store the app is locked still.
      walletModule.lock();
      return rejectWithValue(error);
    }
  },
);

/**
 * The older wallets, or none when all are moved: while a full device refused the app's list, their owner may
 * have changed the PIN. Only a wrong PIN proves that; after any other error some may still wait.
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

/** Whether the wallets have no other phrase: a newer one may be written down nowhere. */
async function holdsOnly({ phrases }: LegacyWallets): Promise<boolean> {
  const held = walletModule.getWalletByType(WalletType.SEED_PHRASE);
  const seeds = await Promise.all(held.map(wallet => wallet.getSeed()));
  return seeds.every(seed => phrases.some(({ phrase }) => phrase === seed));
}

/** With wallets in the module, an earlier move was broken off: they have this PIN. */
async function openWith(pin: string): Promise<void> {
  // A PIN that stayed behind alone opens nothing, and would refuse this one.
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

/** All in one go, so that it is stored as one change, and onboarding gives way once. */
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
 * For an owner who can't open the older install any more: the app goes on as on a new device. The items
 * stay, and nobody is asked about them again before the app is reset.
 */
export const leaveLegacyWallets = typedCreateAsyncThunk(
  'auth/leaveLegacyWallets',
  async (_: undefined, { dispatch }) => {
    const { isMoveBegun } = await detectLegacyWallet(keyValueStore);
    if (!isMoveBegun && (await walletModule.hasWallets()))
      throw new Error('Newer wallets are here');
    await recordMove(keyValueStore, 'left');
    // What a broken-off move has left would stand in the way of a first wallet.
    await dispatch(wipeWallets());
  },
);
