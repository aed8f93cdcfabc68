/*
 * Holds the sign-in settings of two providers, which `triggerOAuth2` reads when a sign-in starts.
 * A provider is absent until its setter has run, and until then a sign-in there fails at once.
 * Each setter replaces its provider's settings as a whole.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { AuthProviderSettings } from './externalAuthApi';

interface ExternalAuthConfigState {
  twitter?: AuthProviderSettings;
  discord?: AuthProviderSettings;
}

const initialState: ExternalAuthConfigState = {};

const externalAuthConfigSlice = createSlice({
  name: 'externalAuthConfig',
  initialState,
  reducers: {
    setTwitterConfig(state, { payload }: PayloadAction<AuthProviderSettings>) {
      state.twitter = payload;
    },
    setDiscordConfig(state, { payload }: PayloadAction<AuthProviderSettings>) {
      state.discord = payload;
    },
  },
});

export const { setTwitterConfig, setDiscordConfig } = externalAuthConfigSlice.actions;
export const externalAuthConfigReducer = externalAuthConfigSlice.reducer;
