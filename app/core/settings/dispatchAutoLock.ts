/*
 * Sets the auto-lock delay from code outside React, and logs a failed dispatch instead of throwing
 * it.
 */
import { store } from 'app/core/store/access';
import type { AutoLockDelay } from './autoLockValues';
import { setAutoLock } from './settingsSlice';

export function dispatchAutoLock({ value }: AutoLockDelay): void {
  try {
    store.dispatch(setAutoLock({ value }));
  } catch (error) {
    Log.warn('(dispatch) setAutoLock | e: ', error);
  }
}
