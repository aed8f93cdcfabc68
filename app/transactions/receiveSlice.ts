/*
 * Keeps the payment request that is being put together in the store, each field optional, so that
 * an empty object stands for nothing chosen yet. Each setter replaces one field and leaves the
 * others as they are.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { Transmission } from './transfer/Transmission';

/** The payment request that the user is putting together. */
interface ReceiveState {
  chainId?: number;
  transmission?: Transmission;
  amount?: string;
  /** Milliseconds since the epoch. */
  expiry?: number;
}

const initialState: ReceiveState = {};

const receiveSlice = createSlice({
  name: 'receive',
  initialState,
  reducers: {
    // Unlike the other setters, this one accepts no `undefined`.
    setChainId(state, { payload }: PayloadAction<number>) {
      state.chainId = payload;
    },
    setReceiveTransmission(state, { payload }: PayloadAction<Transmission | undefined>) {
      state.transmission = payload;
    },
    setAmount(state, { payload }: PayloadAction<string | undefined>) {
      state.amount = payload;
    },
    setExpiry(state, { payload }: PayloadAction<number | undefined>) {
      state.expiry = payload;
    },
    // The returned object replaces the whole state, so fields added later are cleared too.
    reset: () => initialState,
  },
});

export const { setChainId, setReceiveTransmission, setAmount, setExpiry, reset } =
  receiveSlice.actions;
export const receiveReducer = receiveSlice.reducer;
