import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { clearAccountCustomCollection } from '../portfolioSlice';

/** Drops those that the current account's owner has added. Answers whether it was done. */
export const clearCustomCollections = typedCreateAsyncThunk(
  'manageCollections/clearCustomCollections',
  async (_: undefined, { dispatch, getState }) => {
    const account = getState().auth.currentAccount;
    if (account) dispatch(clearAccountCustomCollection(account.address));
    return account !== null;
  },
);
