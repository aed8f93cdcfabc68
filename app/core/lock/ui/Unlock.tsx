/*
 * Picks the way to unlock from the stored biometric setting, and reports a view three seconds
 * after it mounts.
 */
import { useAppSelector } from 'app/core/store/hooks';
import { trackingManager } from 'app/core/tracking/trackingManager';
import { useEffect } from 'react';
import { BiometricUnlock } from './BiometricUnlock';
import { PinUnlock } from './PinUnlock';

const VIEW_DELAY_MS = 3000;

export function Unlock() {
  const isBiometricEnabled = useAppSelector(state => state.auth.isBiometricEnabled);

  // It counts as seen also when it has closed by then.
  useEffect(() => {
    // The empty dependency list makes this one report per mount, even if the setting changes
    // meanwhile.
    setTimeout(() => trackingManager.sendView('Unlock'), VIEW_DELAY_MS);
  }, []);

  return isBiometricEnabled ? <BiometricUnlock /> : <PinUnlock />;
}
