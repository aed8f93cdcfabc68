/**
 * Gives the value object and the union `'pin' | 'biometric'` derived from it one name.
 */
export const LockMethod = { PIN: 'pin', BIOMETRIC: 'biometric' } as const;
export type LockMethod = (typeof LockMethod)[keyof typeof LockMethod];
