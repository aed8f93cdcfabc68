import type { AuthState } from './authSlice';

/** In which entries of the credential store a PIN rests. */
export interface PinEntries {
  isBehindBiometrics: boolean;
  isWithoutAuthentication: boolean;
}

/**
 * The lock settings that fit where the PIN rests. The entries decide, not the stored settings: a
 * lock that has no PIN behind it can't be opened.
 */
export function toLockMethod({
  isBehindBiometrics,
  isWithoutAuthentication,
}: PinEntries): Pick<AuthState, 'appLockEnabled' | 'isBiometricEnabled'> {
  return { appLockEnabled: !isWithoutAuthentication, isBiometricEnabled: isBehindBiometrics };
}
