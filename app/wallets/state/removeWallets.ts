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
import { detectLegacyWallet, forgetLeaving } from '../legacy/detectLegacyWallet';
import { biometricPasswordStore, noAuthenStore } from '../secrets/pinStores';
import { walletModule } from '../walletModule';
import { setAppLockEnabled, setBackupShareFailed, setDeletionOpen } from './authSlice';
import { selectAccountById } from './selectWallets';
import { removeWallet } from './walletSlice';

/** Removes a wallet and what the app keeps for its addresses. The current account stays as it is. */
export const removeOneWallet = typedCreateAsyncThunk(
  'auth/removeWallet',
  async ({ walletId }: { walletId: string }, { dispatch, getState, rejectWithValue }) => {
    const wallet = walletModule.getWalletById(walletId);
    if (!wallet) return rejectWithValue('Cannot remove wallet');
    try {
      await walletModule.removeWallet(wallet);
      const accounts = (await wallet.getAccounts()).map(({ address }) => address);
      dispatch(removeWallet({ walletId, accounts }));
      // An account that another wallet holds as well is still there.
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
 * Puts the app back to its first run. It rejects, and leaves everything as it was, only when the
 * wallets can't be removed. Whoever keeps something for the wallets clears it at `walletReset`.
 */
export const resetWallet = typedCreateAsyncThunk(
  'auth/resetWallet',
  async (_: undefined, { dispatch, getState, rejectWithValue }) => {
    // The wallets go before the stored PIN: a PIN drawn for biometrics is known to nobody, so that
    // wallets which outlive it can't be opened any more.
    const hadWallets = await walletModule.hasWallets().catch(() => false);
    const hasOlder = await findLeftWallets();
    try {
      await dispatch(wipeWallets());
    } catch (error) {
      Log.error('resetWallet', error);
      // A PIN that stays behind alone opens nothing, and goes before the next first wallet.
      if (await walletModule.hasWallets().catch(() => true)) return rejectWithValue(error);
    }
    dispatch(setHasLegacyWallet(hasOlder));
    await Promise.all([biometricPasswordStore.discard(), noAuthenStore.discard()]);

    // A phone that was restored from a backup has lost its wallets: an older copy may be the last one.
    if (hadWallets) await removeOlderCopies(getState().wallet.migratedFromLegacy);

    // What the wallets left elsewhere goes in its own time.
    dispatch(setAppLockEnabled(true));
    void dispatch(setDevModeEnableStatus(false));
    void dispatch(removeAllCustomRPCs());
    void dispatch(resetDefaultActiveNetworks());
    void dispatch(setSingleChainModeEnableStatus(false));
    fastImageCleaner();
  },
);

/** Whether an older install's wallets are there that were never moved. They are offered from now on. */
async function findLeftWallets(): Promise<boolean> {
  await forgetLeaving(keyValueStore).catch(error => Log.error('forgetLeaving', error));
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
