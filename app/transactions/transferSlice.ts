/*
 * Provides a `transfer` state that starts without an asset, recipient or amount; the slice defines
 * no reducers of its own.
 */
import { createEntityAdapter, createSlice } from '@reduxjs/toolkit';

export interface RecentRecipient {
  address: string;
  /** Milliseconds since the epoch. */
  recordAt: number;
}

/**
 * Entries are keyed by address, so an address can occur only once, and they are sorted with the
 * oldest first.
 */
const recipients = createEntityAdapter({
  selectId: ({ address }: RecentRecipient) => address,
  sortComparer: (a, b) => a.recordAt - b.recordAt,
});

const initialState = {
  transmission: null as object | null,
  recipient: undefined as string | undefined,
  amount: undefined as string | undefined,
  customParams: {} as { speed?: string; gasLimit?: string; nonce?: number },
  recentRecipient: recipients.getInitialState(),
};

const transferSlice = createSlice({ name: 'transfer', initialState, reducers: {} });

export const transferReducer = transferSlice.reducer;
