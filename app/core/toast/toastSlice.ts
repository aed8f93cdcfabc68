import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

export interface ToastRecord {
  id: string;
  /** False once the toast has closed and waits for its removal. */
  open: boolean;
}

const toastSlice = createSlice({
  name: 'toast',
  /** Oldest first. */
  initialState: { toasts: [] as ToastRecord[] },
  reducers: {
    arise(state, { payload }: PayloadAction<ToastRecord>) {
      state.toasts.push(payload);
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
