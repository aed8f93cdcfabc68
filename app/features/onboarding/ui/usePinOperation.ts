/*
 * Chooses what happens to a new PIN by the set-up type, for changing the code and for switching
 * the lock method. For other types the hook returns undefined, so a caller has to check before it
 * calls the result.
 */
import { useNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import type { WalletSetupParams, WalletSetupType } from '../rules/WalletSetupParams';
import { turnAppLockOn } from '../state/turnAppLockOn';

type PinOperation = (pin: string, params: WalletSetupParams) => Promise<void>;

const report = (name: string) =>
  trackingManager.sendEvent(TrackingActionType.Noop, TrackingCategory.Authenticate, name);

/** What each type does with the PIN that was just chosen. Types without a line have nothing yet. */
export function usePinOperation(type: WalletSetupType): PinOperation | undefined {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();

  const operations: Partial<Record<WalletSetupType, PinOperation>> = {
    change_code: async (pin, { oldPasscode = '' }) => {
      // If this rejects, the caller gets the error, and the change is neither reported nor
      // followed by navigation.
      await dispatch(turnAppLockOn(oldPasscode, pin));
      report('Change Pincode');
      navigation.navigate('SecurityAndPrivacy');
    },
    switch_lock_method: async (pin, { onSuccess }) => {
      // Comes before `onSuccess`, so it can't close a screen that the callback opens.
      navigation.goBack();
      onSuccess?.(pin);
      report('Switch Lock Method');
    },
  };
  return operations[type];
}
