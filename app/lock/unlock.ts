import { createSecretThunk, typedCreateAsyncThunk } from 'app/core/store/thunks';
import { cancelOpenAlerts } from 'app/platform/alert/untilLock';
import type { AppDispatch } from 'app/shell/store/store';
import { biometricPasswordStore } from 'app/wallets/secrets/pinStores';
import { setBiometricEnabled } from 'app/wallets/state/authSlice';
import { matchWallets } from 'app/wallets/state/heldWallets';
import { passwordModule, walletModule } from 'app/wallets/walletModule';
import { WrongPinError } from 'kits/wallet';

/** Says of a failure no more than that: neither how wrong the PIN was nor what went wrong. */
export const unlock = createSecretThunk(
  'app/unlock',
  async ({ password }: { password: string }, { getState, dispatch, rejectWithValue }) => {
    if (getState().app.isUnlocked) return;
    try {
      // An empty wallet module would take any PIN as its new one.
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

/** Tells a wrong PIN from a credential store that fails and may work later. */
export const isWrongPin = (pin: string): Promise<boolean> =>
  passwordModule.getPassword(pin).then(
    () => false,
    error => error instanceof WrongPinError,
  );

/**
 * Whether typing a PIN can open the wallets. It can't when nobody knows the PIN, and on a phone that
 * was restored from a backup: the credential store stays behind.
 */
export const canTypePin = async (): Promise<boolean> =>
  (await passwordModule.isPinDrawn()) === false && (await walletModule.hasWallets());

/**
 * For when another PIN than the one behind biometrics is in force: the lock must not ask for that one
 * again, whether or not it can be removed.
 */
export const leaveBiometrics = () => async (dispatch: AppDispatch) => {
  dispatch(setBiometricEnabled(false));
  await biometricPasswordStore.discard();
};
