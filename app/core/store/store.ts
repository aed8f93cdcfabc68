/*
 * Derives the state's type from the slice reducers and lets `dispatch` accept thunks, using
 * type-only imports that vanish at run time.
 */
import type { ThunkDispatch, UnknownAction } from '@reduxjs/toolkit';
import type { appReducer } from 'app/core/app/appSlice';
import type { settingsReducer } from 'app/core/settings/settingsSlice';

export interface RootState {
  app: ReturnType<typeof appReducer>;
  settings: ReturnType<typeof settingsReducer>;
}

export type AppDispatch = ThunkDispatch<RootState, undefined, UnknownAction>;
