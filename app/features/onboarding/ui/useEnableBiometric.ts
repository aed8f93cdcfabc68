import { store } from 'app/core/store/access';
import { useAppDispatch } from 'app/core/store/hooks';
import { showGeneralError } from 'app/core/toast/toasts';
import { LockMethod } from 'app/lock/AuthService';
import { useRef, useState } from 'react';
import type { WalletSetupParams } from '../rules/WalletSetupParams';
import { NotConfirmedError, withBiometricSecret } from '../state/biometricSecret';
import { requireFreshDevice } from '../state/requireFreshDevice';
import { useSetupOperation } from './useSetupOperation';

/** Locks the app with biometrics, and then does what the screen was opened for. */
export function useEnableBiometric(params: WalletSetupParams) {
  const dispatch = useAppDispatch();
  const operate = useSetupOperation(LockMethod.BIOMETRIC);
  const [isBusy, setBusy] = useState(false);
  const isRunning = useRef(false);

  const enable = async () => {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    try {
      // Before anything else: the PIN of wallets that are there may rest behind biometrics.
      if (params.type !== 'change_code') requireFreshDevice(store.getState());
      await dispatch(withBiometricSecret(pin => operate(pin, params), params.oldPasscode));
    } catch (error) {
      Log.error('EnableBiometric', error);
      if (error instanceof NotConfirmedError) showGeneralError();
      showGeneralError('common');
    } finally {
      isRunning.current = false;
      setBusy(false);
    }
  };
  return { isBusy, enable };
}
