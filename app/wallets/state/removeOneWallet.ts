import { typedCreateAsyncThunk } from 'app/core/store/typedCreateAsyncThunk';
import { accountsForgotten } from 'app/core/store/walletEvents';
import { WalletType } from 'kits/wallet/WalletType';
import { walletModule } from '../walletModule';
import { setBackupShareFailed } from './authSlice';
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
      if (wallet.getState().type === WalletType.MPC) dispatch(setBackupShareFailed(false));
    } catch (error) {
      Log.error('removeOneWallet', error);
      return rejectWithValue(error);
    }
  },
);
