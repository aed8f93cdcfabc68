import { createSecretThunk, typedCreateAsyncThunk } from 'app/core/store/thunks';
import { cancelOpenAlerts } from 'app/platform/alert/untilLock';
import type { AppDispatch } from 'app/shell/store/store';
import { biometricPasswordStore } from 'app/wallets/secrets/pinStores';
import { setBiometricEnabled } from 'app/wallets/state/authSlice';
import { matchWallets } from 'app/wallets/state/heldWallets';
import { passwordModule, walletModule } from 'app/wallets/walletModule';
import { WrongPinError } from 'kits/wallet';

/**
 * Unlocks the wallets with their PIN. Rejects with the same message whatever went wrong. The PIN doesn't get into Redux
 * actions.
 */
export const unlock = createSecretThunk(
  'app/unlock',
  async ({ password }: { password: string }, { getState, dispatch, rejectWithValue }) => {
    if (getState().app.isUnlocked) return;
    try {
      // Without `onlyStored`, an empty wallet module would accept any PIN as its new one.
      await walletModule.unlock(password, { onlyStored: true });
      dispatch(matchWallets());
    } catch (error) {
      Log.error('unlock', error);
      return rejectWithValue('Cannot unlock wallet');
    }
  },
);

export const lock = typedCreateAsyncThunk(
  'app/lock',
  async (_: undefined, { getState, rejectWithValue }) => {
    if (!getState().app.isUnlocked) return;
    cancelOpenAlerts();
    try {
      walletModule.lock();
    } catch (error) {
      return rejectWithValue(error);
    }
  },
);

/** Whether this PIN is wrong for certain. `false` if the credential store fails, because it may work later. */
export const isWrongPin = (pin: string): Promise<boolean> =>
  passwordModule.getPassword(pin).then(
    () => false,
    error => error instanceof WrongPinError,
  );

/**
 * Whether typing a PIN can open the wallets. It can't if the PIN is a random one that nobody knows, or if the phone was
 * restored from a backup, which leaves out the credential store.
 */
export const canTypePin = async (): Promise<boolean> =>
  (await passwordModule.isPinRandom()) === false && (await walletModule.hasWallets());

/**
 * Turns biometrics off. The setting changes first, so that the lock doesn't use the PIN behind them even if its entry
 * can't be deleted.
 */
export const turnBiometricsOff = () => async (dispatch: AppDispatch) => {
  dispatch(setBiometricEnabled(false));
  await biometricPasswordStore.discard();
};
