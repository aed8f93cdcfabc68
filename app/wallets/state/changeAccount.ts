import { fastImageCleaner } from 'app/core/images/fastImageCleaner';
import { typedCreateAsyncThunk } from 'app/core/store/typedCreateAsyncThunk';
import type { WalletAccount } from '../walletRecords';
import { setCurrentAccount } from './authSlice';

/** Makes an account the current one, or none. It is so as soon as the dispatch returns. */
export const changeAccount = typedCreateAsyncThunk(
  'auth/changeAccount',
  async (account: WalletAccount | undefined, { dispatch }) => {
    dispatch(setCurrentAccount(account ?? null));
    fastImageCleaner();
  },
);
