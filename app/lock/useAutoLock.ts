import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { useEffect, useRef } from 'react';
import { lock } from './unlock';

/** Locks the app when it comes back after having been away for as long as the settings say. */
export function useAutoLock(): void {
  const dispatch = useAppDispatch();
  const isLockOn = useAppSelector(state => state.auth.appLockEnabled);
  const isUnlocked = useAppSelector(state => state.app.isUnlocked);
  const delay = useAppSelector(state => state.settings.autoLock.value);
  const isFocused = useAppFocus();
  const deadline = useRef<number>(undefined);

  useEffect(() => {
    if (isLockOn && isUnlocked && !isFocused) deadline.current = Date.now() + delay * 1000;
  }, [isLockOn, isUnlocked, isFocused, delay]);

  useEffect(() => {
    if (!isFocused) return;
    const due = deadline.current;
    deadline.current = undefined;
    if (!isLockOn || delay <= 0 || due === undefined || Date.now() < due) return;
    void dispatch(lock());
    trackingManager.stopSession();
    trackingManager.sendEvent(
      TrackingActionType.Noop,
      TrackingCategory.Authenticate,
      'Auto Locked',
      { action_properties: { value: delay } },
    );
  }, [isLockOn, isFocused, delay, dispatch]);
}

/** Whether the app is in the foreground. */
export const useActiveState = (): { isActive: boolean } => ({ isActive: useAppFocus() });
