/*
 * Keeps two independent developer switches: turning `enabled` off here leaves `customRPCEnabled`
 * as it is, so the thunk for developer mode switches custom networks off itself.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

const devSettingsSlice = createSlice({
  name: 'devSettings',
  initialState: { enabled: false, customRPCEnabled: false },
  reducers: {
    setEnabled(state, { payload }: PayloadAction<boolean>) {
      state.enabled = payload;
    },
    setCustomRPCEnabled(state, { payload }: PayloadAction<boolean>) {
      state.customRPCEnabled = payload;
    },
  },
});

export const { setEnabled: setDevModeEnabled, setCustomRPCEnabled } = devSettingsSlice.actions;
export const devSettingsReducer = devSettingsSlice.reducer;
