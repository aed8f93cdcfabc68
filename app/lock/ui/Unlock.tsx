import { useAppSelector } from 'app/core/store/hooks';
import { trackingManager } from 'app/core/tracking/trackingManager';
import { useEffect, useState } from 'react';
import { LockMethod } from '../LockMethod';
import { BiometricUnlock } from './BiometricUnlock';
import { PinUnlock } from './PinUnlock';

const VIEW_DELAY_MS = 3000;

/** Opens as the settings say. Each way offers the other one when it may be the only one that works. */
export function Unlock() {
  const isBiometricEnabled = useAppSelector(state => state.auth.isBiometricEnabled);
  const [chosen, setChosen] = useState<LockMethod>();
  const method = chosen ?? (isBiometricEnabled ? LockMethod.BIOMETRIC : LockMethod.PIN);

  // It counts as seen also when it has closed by then.
  useEffect(() => {
    setTimeout(() => trackingManager.sendView('Unlock'), VIEW_DELAY_MS);
  }, []);

  return method === LockMethod.BIOMETRIC ? (
    <BiometricUnlock onUsePin={() => setChosen(LockMethod.PIN)} />
  ) : (
    <PinUnlock onUseBiometrics={() => setChosen(LockMethod.BIOMETRIC)} />
  );
}
