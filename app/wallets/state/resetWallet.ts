import {
  removeAllCustomRPCs,
  resetDefaultActiveNetworks,
  setDevModeEnableStatus,
  setSingleChainModeEnableStatus,
} from 'app/chains/state/chainThunks';
import { fastImageCleaner } from 'app/core/images/fastImageCleaner';
import { DEFAULT_AUTOLOCK_VALUE } from 'app/core/settings/autoLockValues';
import { setAutoLock, setHideTinyAmount } from 'app/core/settings/settingsSlice';
import { typedCreateAsyncThunk } from 'app/core/store/typedCreateAsyncThunk';
import { biometricPasswordStore, noAuthenStore } from '../secrets/pinStores';
import { walletModule } from '../walletModule';
import { setAppLockEnabled } from './authSlice';
import { wipeWallets } from './wipeWallets';

/**
 * Puts the app back to its first run. It rejects, and leaves everything as it was, only when the
 * wallets can't be removed. Whoever keeps something for the wallets clears it at `walletReset`.
 */
export const resetWallet = typedCreateAsyncThunk(
  'auth/resetWallet',
  async (_: undefined, { dispatch, rejectWithValue }) => {
    // The wallets go before the stored PIN: a PIN drawn for biometrics is known to nobody, so that
    // wallets which outlive it can't be opened any more.
    try {
      await dispatch(wipeWallets());
    } catch (error) {
      Log.error('resetWallet', error);
      // A PIN that stays behind alone opens nothing, and goes before the next first wallet.
      if (await walletModule.hasWallets().catch(() => true)) return rejectWithValue(error);
    }
    await Promise.all(
      [biometricPasswordStore, noAuthenStore].map(store =>
        store.clear().catch(error => Log.error('resetWallet - PIN entry', error)),
      ),
    );

    // What the wallets left elsewhere goes in its own time.
    dispatch(setAppLockEnabled(true));
    void dispatch(setDevModeEnableStatus(false));
    void dispatch(removeAllCustomRPCs());
    void dispatch(resetDefaultActiveNetworks());
    dispatch(setHideTinyAmount(false));
    dispatch(setAutoLock(DEFAULT_AUTOLOCK_VALUE));
    void dispatch(setSingleChainModeEnableStatus(false));
    fastImageCleaner();
  },
);
