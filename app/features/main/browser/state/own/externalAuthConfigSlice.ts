/*
 * Keeps the sign-in settings of two quest providers in one slice that starts out empty. Each
 * action replaces the whole entry of its own provider and leaves the other untouched, so a missing
 * entry means that nothing has been set for that provider.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

/** How a quest provider lets people sign in. */
interface AuthProviderSettings {
  authorize_url: string;
  client_id: string;
  scopes: string[];
}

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
