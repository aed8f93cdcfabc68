/*
 * Keeps signature records by their `key` and removes all of them when the wallet is reset.
 */
import { createEntityAdapter, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { walletReset } from 'app/core/store/walletEvents';

interface UserSignature {
  key: string;
}

/**
 * An adapter looks for `id` by default, which these records don't have.
 */
const signatures = createEntityAdapter({ selectId: ({ key }: UserSignature) => key });

const userSlice = createSlice({
  name: 'user',
  initialState: { signature: signatures.getInitialState() },
  reducers: {
    setSignature(state, { payload }: PayloadAction<UserSignature>) {
      // If the key is taken, the old record stays and the new one is ignored.
      signatures.addOne(state.signature, payload);
    },
  },
  extraReducers: builder =>
    builder.addCase(walletReset, state => {
      signatures.removeAll(state.signature);
    }),
});

/** Pass `state.user.signature` to these. */
export const userSignatureSelectors = signatures.getSelectors();
export const { setSignature } = userSlice.actions;
export const userReducer = userSlice.reducer;
