import { useRoute } from '@react-navigation/native';
import { setAppLoading } from 'app/core/app/appSlice';
import type { MainParams } from 'app/core/navigation/routes';
import { useNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { sleepAsync } from 'app/design-system/time/waiting';
import { setBiometricEnabled } from 'app/wallets/state/authSlice';
import { passwordModule } from 'app/wallets/walletModule';
import { LockMethod } from '../AuthService';
import { turnBiometricsOff, unlock } from '../unlock';

const CLOSING_MS = 200;

const eventNames = {
  [LockMethod.PIN]: 'Unlock With Pincode',
  [LockMethod.BIOMETRIC]: 'Unlock With Biometric',
} as const;

/**
 * Returns a function that unlocks the wallets with a PIN. If the screen was opened to verify the PIN, the function
 * passes it to `onPasscode` instead. It rejects a wrong PIN. Set `areBiometricsLost` if the PIN behind biometrics
 * turned out to be missing or wrong: biometrics are then turned off.
 */
export function useOpenWithPin(method: LockMethod, areBiometricsLost = false) {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const request = useRoute().params as MainParams['Authenticate'] | undefined;

  const verify = async (pin: string) => {
    await passwordModule.getPassword(pin);
    navigation.goBack();
    await sleepAsync(CLOSING_MS);
    request?.onPasscode?.(pin);
  };

  const unlockWallet = async (password: string) => {
    trackingManager.startSession();
    await dispatch(unlock({ password })).unwrap();
    // After a crash, the settings may have lost that biometrics are on.
    if (method === LockMethod.BIOMETRIC) dispatch(setBiometricEnabled(true));
    if (areBiometricsLost) await dispatch(turnBiometricsOff());
  };

  return async (pin: string) => {
    dispatch(setAppLoading(true));
    try {
      await (request?.type === 'verify' ? verify(pin) : unlockWallet(pin));
      trackingManager.sendEvent(
        TrackingActionType.Noop,
        TrackingCategory.Unlock,
        eventNames[method],
        {
          action_properties: { type: request?.type },
        },
      );
    } finally {
      dispatch(setAppLoading(false));
    }
  };
}
