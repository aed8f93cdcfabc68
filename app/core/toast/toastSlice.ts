import { createSlice, nanoid, type PayloadAction } from '@reduxjs/toolkit';
import { ENV } from 'app/core/config/buildConfig';
import type { ToastOptions, ToastRecord } from './toastTypes';

const MOST_TOASTS = 5;

// Automatic tests read slower than people.
const DEFAULT_DURATION_MS = ENV === 'test' ? 8000 : 2000;

const toastSlice = createSlice({
  name: 'toast',
  /** Oldest first. */
  initialState: { toasts: [] as ToastRecord[] },
  reducers: {
    arise: {
      prepare({
        intent = 'common',
        duration = DEFAULT_DURATION_MS,
        closable = true,
        ...options
      }: ToastOptions) {
        return { payload: { ...options, intent, duration, closable, id: nanoid(), open: true } };
      },
      reducer(state, { payload }: PayloadAction<ToastRecord>) {
        if (state.toasts.length >= MOST_TOASTS) state.toasts.shift();
        state.toasts.push(payload);
      },
    },
    flee(state, { payload }: PayloadAction<string>) {
      for (const toast of state.toasts) if (toast.id === payload) toast.open = false;
    },
    destroy(state, { payload }: PayloadAction<string>) {
      state.toasts = state.toasts.filter(({ id }) => id !== payload);
    },
  },
});

export const { arise, flee, destroy } = toastSlice.actions;
export default toastSlice.reducer;
