import { createEntityAdapter, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { accountChanged, walletReset } from 'app/core/store/walletEvents';
import type { FeeRecord } from '../fees/feeData';
import type { Transmission } from './Transmission';

interface RecentRecipient {
  address: string;
  /** Milliseconds since the epoch. */
  recordAt: number;
}

export const RECENT_RECIPIENT_LIMIT = 15;

const recipients = createEntityAdapter({
  selectId: ({ address }: RecentRecipient) => address,
  sortComparer: (a, b) => a.recordAt - b.recordAt,
});

/** What the user has entered on the screens of a send so far. Only the recent recipients are stored. */
const initialState = {
  /**
   * The asset to send. This very object is also the payment's idempotency key, and keys are compared by reference. So
   * no reducer may copy or change it: a second try could pay twice.
   */
  transmission: null as Transmission | null,
  recipient: undefined as string | undefined,
  /** In whole tokens. */
  amount: undefined as string | undefined,
  /** The fee per unit of gas that was kept back, if the amount is the whole balance of a native coin. */
  reserved: undefined as FeeRecord | undefined,
  recentRecipient: recipients.getInitialState(),
};

function endSend({ recentRecipient }: typeof initialState) {
  return { ...initialState, recentRecipient };
}

const transferSlice = createSlice({
  name: 'transfer',
  initialState,
  reducers: {
    setSendTransmission(state, { payload }: PayloadAction<Transmission | null>) {
      state.transmission = payload;
      state.reserved = undefined;
    },
    setRecipient(state, { payload }: PayloadAction<string | undefined>) {
      state.recipient = payload;
    },
    setAmount: {
      prepare: (amount: string, reserved?: FeeRecord) => ({ payload: { amount, reserved } }),
      reducer(state, { payload }: PayloadAction<{ amount: string; reserved?: FeeRecord }>) {
        state.amount = payload.amount;
        state.reserved = payload.reserved;
      },
    },
    recordRecentRecipient({ recentRecipient }, { payload }: PayloadAction<RecentRecipient>) {
      recipients.upsertOne(recentRecipient, payload);
      const surplus = recentRecipient.ids.length - RECENT_RECIPIENT_LIMIT;
      if (surplus > 0)
        recipients.removeMany(recentRecipient, recentRecipient.ids.slice(0, surplus));
    },
    clearTransferCache: endSend,
  },
  extraReducers: builder =>
    builder
      // The chosen asset and its balance belong to the previous account.
      .addCase(accountChanged, endSend)
      .addCase(walletReset, () => initialState),
});

/** Takes `state.transfer.recentRecipient`. The latest recipient comes last. */
export const { selectAll: getAllRecentRecipient } = recipients.getSelectors();

export const {
  setSendTransmission,
  setRecipient,
  setAmount,
  recordRecentRecipient,
  clearTransferCache,
} = transferSlice.actions;
export const transferReducer = transferSlice.reducer;
