/*
 * Keeps Coinbase signatures in the store until a wallet reset removes them all.
 */
import { createEntityAdapter, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { walletReset } from 'app/core/store/walletEvents';

interface CoinbaseSignature {
  userId: string;
  address: string;
}

const signatures = createEntityAdapter({
  // The pair is the key, so a user can have one signature for each address.
  selectId: ({ userId, address }: CoinbaseSignature) => `${userId}_${address}`,
});

const coinbaseDataSlice = createSlice({
  name: 'coinbaseData',
  initialState: { signatures: signatures.getInitialState() },
  reducers: {
    addCoinbaseSignature(state, { payload }: PayloadAction<CoinbaseSignature>) {
      // Replaces an entry with the same key, so the latest signature wins.
      signatures.setOne(state.signatures, payload);
    },
  },
  extraReducers: builder =>
    builder.addCase(walletReset, state => {
      signatures.removeAll(state.signatures);
    }),
});

export const { addCoinbaseSignature } = coinbaseDataSlice.actions;
export const coinbaseDataReducer = coinbaseDataSlice.reducer;
