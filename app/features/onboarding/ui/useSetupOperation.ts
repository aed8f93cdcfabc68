import { rootNavigate } from 'app/core/navigation/rootNavigate';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { requestInteractions } from 'app/design-system/time/waiting';
import { LockMethod } from 'app/lock/AuthService';
import { toSetupCompleted, toSetupEvent } from '../rules/setupOutcome';
import type { WalletSetupParams } from '../rules/WalletSetupParams';
import { setUpFirstWallet } from '../state/setUpFirstWallet';
import { turnAppLockOn } from '../state/turnAppLockOn';

const { Noop: NO_ACTION } = TrackingActionType;

const reportLock = (name: string) =>
  trackingManager.sendEvent(NO_ACTION, TrackingCategory.Authenticate, name);

/**
 * What "EnableBiometric" and "SetupPINCode" were opened for, done with the PIN that they give. It
 * goes on when its screen goes away, as it does as soon as there is a wallet. Rejects on failure.
 */
export function useSetupOperation(method: LockMethod) {
  // Only a changed lock leads back by it, and that is changed in the open wallet.
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();

  return async (pin: string, params: WalletSetupParams): Promise<void> => {
    if (params.type === 'change_code') {
      await dispatch(turnAppLockOn(params.oldPasscode ?? '', pin, method));
      reportLock(method === LockMethod.BIOMETRIC ? 'Enable Biometric' : 'Change Pincode');
      navigation.popTo('SecurityAndPrivacy');
      return;
    }
    if (params.type === 'switch_lock_method') {
      navigation.goBack();
      params.onSuccess?.(pin);
      reportLock('Switch Lock Method');
      return;
    }

    await dispatch(setUpFirstWallet(pin, params));
    trackingManager.sendEvent(NO_ACTION, TrackingCategory.Onboarding, toSetupEvent(params), {
      action_properties: {
        authenticate_type: method === LockMethod.BIOMETRIC ? 'biometric' : 'pincode',
      },
    });
    const completed = toSetupCompleted(params);
    if (!completed) return;
    // The wallet's screens take the place of onboarding first.
    await new Promise<void>(resolve => requestInteractions(resolve, 0));
    rootNavigate('SetupCompleted', completed);
  };
}
