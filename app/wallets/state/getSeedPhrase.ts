/*
 * Unlocks the wallet module if needed, then reads the phrase of the wallet that the current
 * account belongs to. Each way to fail ends as a rejected value with a text, so callers needn't
 * handle thrown errors.
 */
import { createSecretThunk } from 'app/core/store/thunks';
import { SeedWallet } from 'kits/wallet';
import { walletModule } from '../walletModule';

/** Gives the phrase that the current account comes from. Rejects with what the user can be told. */
export const getSeedPhrase = createSecretThunk(
  'auth/getSeedPhrase',
  async ({ password }: { password?: string }, { getState, rejectWithValue }) => {
    try {
      // The password is used only here: while the module is open, a wrong one goes unnoticed.
      if (walletModule.isLocked) {
        if (!password) return rejectWithValue('The password is required for unlocking the wallet');
        await walletModule.unlock(password);
      }
      const { currentAccount } = getState().auth;
      if (!currentAccount?.walletId) return rejectWithValue('Current account is not set');
      const wallet = walletModule.getWalletById(currentAccount.walletId);
      if (!wallet) return rejectWithValue('Wallet not found');
      if (!(wallet instanceof SeedWallet)) return rejectWithValue('Wallet type not supported');
      // Without `await`, a failure of `getSeed` would get past the `catch` below.
      return await wallet.getSeed();
    } catch {
      return rejectWithValue('Cannot unlock wallet');
    }
  },
);
