import type { ThunkDispatch, UnknownAction } from '@reduxjs/toolkit';
import { keyValueStore } from 'app/platform/keyValueStore';
import { createAppStore } from './createAppStore';
import type { createRootReducer } from './rootReducer';

export type RootState = ReturnType<ReturnType<typeof createRootReducer>['reducer']>;
export type AppDispatch = ThunkDispatch<RootState, undefined, UnknownAction>;

/** Only the root component may import this. All other code uses `access.ts` and `hooks.ts`. */
export const { store, persistor } = createAppStore(keyValueStore);
