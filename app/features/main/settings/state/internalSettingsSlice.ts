import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

const initialState = {
  kestrelOnlyNoticeMode: null as 'always' | null,
  ruinExchangeRates: false,
};

const internalSettingsSlice = createSlice({
  name: 'internalSettings',
  initialState,
  reducers: {
    setKestrelOnlyNoticeMode(state, { payload }: PayloadAction<'always' | null>) {
      state.kestrelOnlyNoticeMode = payload;
    },
    setRuinExchangeRates(state, { payload }: PayloadAction<boolean>) {
      state.ruinExchangeRates = payload;
    },
  },
});

export const { setKestrelOnlyNoticeMode, setRuinExchangeRates } = internalSettingsSlice.actions;
export const internalSettingsReducer = internalSettingsSlice.reducer;
