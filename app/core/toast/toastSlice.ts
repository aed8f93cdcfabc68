import { createSlice, nanoid, type PayloadAction } from '@reduxjs/toolkit';
import { ENV } from 'app/core/config/buildConfig';
import type { ReactElement } from 'react';

export type ToastIntent = 'common' | 'success' | 'warning' | 'danger';

export interface ToastOptions {
  content: string | ReactElement;
  intent?: ToastIntent;
  /** Milliseconds; 0 keeps the toast until it is tapped. */
  duration?: number;
  /** Whether a tap closes the toast. */
  closable?: boolean;
  onDismiss?: () => void;
  testID?: string;
  /** Shows the toast only in a container for `$custom` toasts, such as one in a sheet. */
  $custom?: boolean;
}

export interface ToastRecord extends ToastOptions {
  id: string;
  intent: ToastIntent;
  duration: number;
  closable: boolean;
  /** False once the toast has closed and waits for its removal. */
  open: boolean;
}

export interface ToastService {
  /** Shows a short message. */
  arise: (options: ToastOptions) => void;
}

const MOST_TOASTS = 5;

// Automated tests need more time than people to read a toast.
const LEAST_DURATION_MS = ENV === 'test' ? 8000 : 2000;

/** The milliseconds that people need to read a message. */
export const toReadingTime = (content: ToastOptions['content']): number =>
  typeof content === 'string' ? 70 * content.length : 0;

const toastSlice = createSlice({
  name: 'toast',
  /** Oldest first. */
  initialState: { toasts: [] as ToastRecord[] },
  reducers: {
    arise: {
      prepare({
        content,
        intent = 'common',
        duration = Math.max(LEAST_DURATION_MS, toReadingTime(content)),
        closable = true,
        ...options
      }: ToastOptions) {
        const record = { ...options, content, intent, duration, closable };
        return { payload: { ...record, id: nanoid(), open: true } };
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
