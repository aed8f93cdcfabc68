import { setIsUnlocked } from 'app/core/app/appSlice';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { setIsSeedPhraseBackedUp } from 'app/core/settings/settingsSlice';
import { createSecretThunk } from 'app/core/store/thunks';
import { requirePhrase } from 'kits/wallet';
import { toWalletRecords } from '../rules/toRecords';
import { walletModule } from '../walletModule';
import type { DefaultAccount } from '../walletRecords';
import { addNewAddressWallet } from './addWallets';
import { changeAccount } from './authSlice';
import { wipeWallets } from './removeWallets';
import { selectRecords } from './selectWallets';

interface FirstSeedWallet {
  /** The new PIN. The user has chosen it, or it is a random one. */
  password: string;
  seedPhrase: string;
  onboardingMode: OnBoardingMode;
  /** The accounts that the user selected among the discovered addresses. */
  defaultAccounts?: DefaultAccount[];
}

interface WatchOnlyWallet {
  pincode: string;
  address: string;
  shouldSetCurrentAccount?: boolean;
}

/** Deletes all wallets that are still on the device, and adds one with a recovery phrase. */
export const createSeedWallet = createSecretThunk(
  'auth/createSeedWallet',
  async (
    { password, seedPhrase, onboardingMode, defaultAccounts }: FirstSeedWallet,
    { dispatch, getState, rejectWithValue },
  ) => {
    try {
      // An invalid phrase must be refused before anything is wiped.
      await requirePhrase(seedPhrase);
      await dispatch(wipeWallets());
      await walletModule.unlock(password);
      const wallet = await walletModule.addSeedWallet(seedPhrase, defaultAccounts);
      dispatch(setIsSeedPhraseBackedUp(onboardingMode === OnBoardingMode.IMPORT));
      const created = toWalletRecords(wallet.getState(), selectRecords(getState()));
      dispatch(setIsUnlocked(true));
      dispatch(changeAccount(created.accounts[0]));
      return created;
    } catch (error) {
      Log.error('createSeedWallet', error);
      return rejectWithValue(error);
    }
  },
);

/** Resolves with whether it succeeded, and never rejects. */
export const createWatchOnlyWallet = createSecretThunk(
  'wallet/createWatchOnlyWallet',
  async ({ pincode, address, shouldSetCurrentAccount = true }: WatchOnlyWallet, { dispatch }) => {
    try {
      await walletModule.unlock(pincode);
      const watched = { address, shouldSetCurrentAccount: false };
      const { accounts } = await dispatch(addNewAddressWallet(watched)).unwrap();
      // Before the account is set: otherwise the lock screen would appear and ask for the new PIN.
      dispatch(setIsUnlocked(true));
      if (shouldSetCurrentAccount) dispatch(changeAccount(accounts[0]));
      return true;
    } catch (error) {
      Log.error('createWatchOnlyWallet', error);
      await forgetUnusedPin().catch(cause => Log.error('forgetUnusedPin', cause));
      return false;
    }
  },
);

/** Deletes the stored PIN if there are no wallets. Otherwise, a new PIN would count as wrong at the next attempt. */
async function forgetUnusedPin(): Promise<void> {
  if (!(await walletModule.hasWallets())) await walletModule.clear();
}
