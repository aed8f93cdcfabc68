import {
  removeAllCustomRPCs,
  resetDefaultActiveNetworks,
  setDevModeEnableStatus,
  setSingleChainModeEnableStatus,
} from 'app/chains/state/chainThunks';
import { setHasLegacyWallet } from 'app/core/app/appSlice';
import { fastImageCleaner } from 'app/core/images/fastImageCleaner';
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { accountsForgotten, walletsWiped } from 'app/core/store/walletEvents';
import { keyValueStore } from 'app/platform/keyValueStore';
import type { AppDispatch } from 'app/shell/store/store';
import { WalletType } from 'kits/wallet/WalletType';
import { detectLegacyWallet, offerSkippedWallets } from '../legacy/detectLegacyWallet';
import { biometricPasswordStore, noAuthenStore } from '../secrets/pinStores';
import { walletModule } from '../walletModule';
import { setAppLockEnabled, setBackupShareFailed, setDeletionOpen } from './authSlice';
import { selectAccountById } from './selectWallets';
import { removeWallet } from './walletSlice';

/**
 * Removes a wallet and what the app stores for its addresses. Doesn't change the current account, even if it was in
 * this wallet.
 */
export const removeOneWallet = typedCreateAsyncThunk(
  'auth/removeWallet',
  async ({ walletId }: { walletId: string }, { dispatch, getState, rejectWithValue }) => {
    const wallet = walletModule.getWalletById(walletId);
    if (!wallet) return rejectWithValue('Cannot remove wallet');
    try {
      await walletModule.removeWallet(wallet);
      const accounts = (await wallet.getAccounts()).map(({ address }) => address);
      dispatch(removeWallet({ walletId, accounts }));
      // Another wallet may have the same account, which then stays.
      const forgotten = accounts.filter(address => !selectAccountById(getState(), address));
      if (forgotten.length > 0) dispatch(accountsForgotten(forgotten));
      if (wallet.getState().type !== WalletType.MPC) return;
      dispatch(setBackupShareFailed(false));
      dispatch(setDeletionOpen(false));
    } catch (error) {
      Log.error('removeOneWallet', error);
      return rejectWithValue(error);
    }
  },
);

/** Removes every wallet and the PIN from the device, and then from the list. */
export const wipeWallets = () => async (dispatch: AppDispatch) => {
  await walletModule.clear();
  dispatch(walletsWiped());
};

/**
 * Resets the app to its first run. It rejects only if the wallets can't be removed. Then nothing has changed, except
 * that skipped wallets of an older install no longer count as skipped. Slices that store data of wallets clear it
 * themselves, when they receive the action `walletReset`.
 */
export const resetWallet = typedCreateAsyncThunk(
  'auth/resetWallet',
  async (_: undefined, { dispatch, getState, rejectWithValue }) => {
    // Remove the wallets before the stored PIN. The user never saw a random PIN, so wallets that are left without it
    // could never be opened.
    const hadWallets = await walletModule.hasWallets().catch(() => false);
    const hasOlder = await findLeftWallets();
    try {
      await dispatch(wipeWallets());
    } catch (error) {
      Log.error('resetWallet', error);
      // If the wallets are gone and only their PIN is left, the reset goes on. That PIN opens nothing, and is deleted
      // before the next wallet is created.
      if (await walletModule.hasWallets().catch(() => true)) return rejectWithValue(error);
    }
    dispatch(setHasLegacyWallet(hasOlder));
    await Promise.all([biometricPasswordStore.discard(), noAuthenStore.discard()]);

    // If there were no wallets, as on a phone that was restored from a backup, the older app's copies may be the last
    // ones. So they stay.
    if (hadWallets) await removeOlderCopies(getState().wallet.migratedFromLegacy);

    // The rest is cleared without waiting for it.
    dispatch(setAppLockEnabled(true));
    void dispatch(setDevModeEnableStatus(false));
    void dispatch(removeAllCustomRPCs());
    void dispatch(resetDefaultActiveNetworks());
    void dispatch(setSingleChainModeEnableStatus(false));
    fastImageCleaner();
  },
);

/** Whether an older install left wallets that were never moved. The app offers them again from now on. */
async function findLeftWallets(): Promise<boolean> {
  await offerSkippedWallets(keyValueStore).catch(error => Log.error('offerSkippedWallets', error));
  const { hasLegacy, isMoveBegun } = await detectLegacyWallet(keyValueStore);
  return hasLegacy && !isMoveBegun;
}

async function removeOlderCopies(isMoved: boolean): Promise<void> {
  try {
    const { removeMovedWallets } = await import('../legacy/cleanupLegacyData');
    await removeMovedWallets(isMoved);
  } catch (error) {
    Log.error('removeOlderCopies', error);
  }
}
