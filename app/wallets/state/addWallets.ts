import { setIsUnlocked } from 'app/core/app/appSlice';
import { setIsSeedPhraseBackedUp } from 'app/core/settings/settingsSlice';
import { createSecretThunk, typedCreateAsyncThunk } from 'app/core/store/thunks';
import appLabels from 'app/design-system/labels/appLabels';
import { random } from 'app/platform/random';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import {
  AlreadyExistsError,
  createPhrase,
  toKeyPair,
  WalletErrorCode,
  WalletType,
} from 'kits/wallet';
import { toWalletRecords } from '../rules/toRecords';
import { walletModule } from '../walletModule';
import type { DefaultAccount } from '../walletRecords';
import { changeAccount } from './authSlice';
import { wipeWallets } from './removeWallets';
import { selectAllWallets, selectRecords } from './selectWallets';

/** 128 bits give a recovery phrase of 12 words. */
const SEED_PHRASE_STRENGTH_BITS = 128;

interface NewSeedWallet {
  /** The phrase to import. Without it, a new phrase is created. */
  seed?: string;
  shouldSetCurrentAccount?: boolean;
  /** The accounts to start with. Without them, the wallet starts with the phrase's first account. */
  defaultAccounts?: DefaultAccount[];
}

interface NewPrivateKey {
  privateKey: string;
  /** The new PIN, if this is the first wallet. Wallets that are still on the device are wiped first. */
  password?: string;
  shouldSetCurrentAccount?: boolean;
}

interface NewAddress {
  address: string;
  shouldSetCurrentAccount?: boolean;
}

export const createSeedPhrase = () => createPhrase(random.getBytes, SEED_PHRASE_STRENGTH_BITS);

/** Ends the reminder to back up if no wallet has a recovery phrase. */
export const endPhraseReminder = () => (dispatch: AppDispatch, getState: () => RootState) => {
  const wallets = selectAllWallets(getState());
  const hasPhrase = wallets.some(({ type }) => type === WalletType.SEED_PHRASE);
  if (!hasPhrase) dispatch(setIsSeedPhraseBackedUp(true));
};

/** The text for the user: one of the app's own, or the error's message. */
function toMessage(error: unknown): string {
  if (error instanceof AlreadyExistsError) return appLabels.manageWallet.existedWallet;
  return (error instanceof Error && error.message) || appLabels.common.errorMessage;
}

export const addNewWallet = createSecretThunk(
  'wallet/addWallet',
  async (
    { seed, shouldSetCurrentAccount = true, defaultAccounts }: NewSeedWallet,
    { dispatch, getState, rejectWithValue },
  ) => {
    try {
      const phrase = seed ?? (await createSeedPhrase());
      const wallet = await walletModule.addSeedWallet(phrase, defaultAccounts);
      // A new phrase isn't backed up yet, even if all others are.
      if (seed === undefined) dispatch(setIsSeedPhraseBackedUp(false));
      const added = toWalletRecords(wallet.getState(), selectRecords(getState()));
      if (shouldSetCurrentAccount) dispatch(changeAccount(added.accounts[0]));
      return added;
    } catch (error) {
      Log.error('addNewWallet - error', error);
      if (!(error instanceof AlreadyExistsError)) return rejectWithValue(error);
      // `isFirstOnly`: the phrase is new, but its first address is already here as a private key. The user can unselect
      // this address and add the others.
      const isFirstOnly = error.code === WalletErrorCode.ACCOUNT_EXISTED_IN_OTHER_WALLET;
      const hasOthers = defaultAccounts !== undefined && defaultAccounts.length > 1;
      const { firstAddressTaken } = appLabels.manageWallet;
      return rejectWithValue(isFirstOnly && hasOthers ? firstAddressTaken : toMessage(error));
    }
  },
);

export const addNewPKWallet = createSecretThunk(
  'wallet/addPrivateKeyWallet',
  async (
    { privateKey, password, shouldSetCurrentAccount = true }: NewPrivateKey,
    { dispatch, getState, rejectWithValue },
  ) => {
    try {
      if (password !== undefined) {
        // An invalid key must be refused before anything is wiped.
        await toKeyPair(privateKey);
        await dispatch(wipeWallets());
        await walletModule.unlock(password);
      }
      const wallet = await walletModule.addPrivateKeyWallet(privateKey);
      const added = toWalletRecords(wallet.getState(), selectRecords(getState()));
      if (shouldSetCurrentAccount) dispatch(changeAccount(added.accounts.at(-1)));
      dispatch(endPhraseReminder());
      // The wallet may have locked itself while the key was being stored.
      if (!walletModule.isLocked) dispatch(setIsUnlocked(true));
      return added;
    } catch (error) {
      Log.error('addNewPKWallet - error', error);
      return rejectWithValue(toMessage(error));
    }
  },
);

export const addNewAddressWallet = typedCreateAsyncThunk(
  'wallet/addAddressWallet',
  async (
    { address, shouldSetCurrentAccount = true }: NewAddress,
    { dispatch, getState, rejectWithValue },
  ) => {
    try {
      const wallet = await walletModule.addAddressWallet(address);
      const added = toWalletRecords(wallet.getState(), selectRecords(getState()));
      if (shouldSetCurrentAccount) dispatch(changeAccount(added.accounts.at(-1)));
      return added;
    } catch (error) {
      Log.error('addNewAddressWallet - error', error);
      return rejectWithValue(toMessage(error));
    }
  },
);
