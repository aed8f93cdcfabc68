/*
 * Locks the wallets unless the app is already locked, and turns a thrown error into the thunk's
 * rejected value.
 */
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { walletModule } from 'app/wallets/walletModule';

export const lock = typedCreateAsyncThunk(
  'app/lock',
  async (_: undefined, { getState, rejectWithValue }) => {
    if (!getState().app.isUnlocked) return;
    try {
      walletModule.lock();
    } catch (error) {
      return rejectWithValue(error);
    }
  },
);
