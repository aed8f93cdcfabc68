import { createAction } from '@reduxjs/toolkit';

/**
 * What other slices react to. They are the fulfilled actions of the lock and reset operations,
 * named here so that a slice needn't import those operations and all that they know.
 */
export const walletReset = createAction('auth/resetWallet/fulfilled');
export const appUnlocked = createAction('app/unlock/fulfilled');
export const appLocked = createAction('app/lock/fulfilled');
