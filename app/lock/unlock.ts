import { createSecretThunk } from 'app/core/store/thunks';
import { areWalletsMissing, matchWallets } from 'app/wallets/state/heldWallets';
import { walletModule } from 'app/wallets/walletModule';

/** Says of a failure no more than that: neither how wrong the PIN was nor what went wrong. */
export const unlock = createSecretThunk(
  'app/unlock',
  async ({ password }: { password: string }, { getState, dispatch, rejectWithValue }) => {
    if (getState().app.isUnlocked) return;
    try {
      // An empty wallet module would take any PIN as its new one.
      if (await areWalletsMissing()) throw new Error('The wallets are not on this device');
      await walletModule.unlock(password);
      dispatch(matchWallets());
    } catch (error) {
      Log.error('unlock', error);
      return rejectWithValue('Cannot unlock wallet');
    }
  },
);
