import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { appState } from 'app/platform/appState';
import { useEffect } from 'react';
import { lock } from './unlock';

/** Locks the app when it comes back after having been away for as long as the settings say. */
export function useAutoLock(): void {
  const dispatch = useAppDispatch();
  const canLock = useAppSelector(({ auth, app }) => auth.appLockEnabled && app.isUnlocked);
  const delay = useAppSelector(state => state.settings.autoLock.value);

  const comeBack = useLatestHandler((leftAt: number) => {
    if (!canLock || delay <= 0 || Date.now() < leftAt + delay * 1000) return;
    void dispatch(lock());
    trackingManager.stopSession();
    trackingManager.sendEvent(
      TrackingActionType.Noop,
      TrackingCategory.Authenticate,
      'Auto Locked',
      { action_properties: { value: delay } },
    );
  });

  // Not by a state of React's: of a return that is left again at once it would show nothing, and the
  // time before it would count on.
  useEffect(() => {
    let leftAt: number | undefined;
    return appState.subscribe(status => {
      if (status !== 'active') {
        leftAt ??= Date.now();
        return;
      }
      if (leftAt !== undefined) comeBack(leftAt);
      leftAt = undefined;
    });
  }, [comeBack]);
}

/** Whether the app is in the foreground. */
export const useActiveState = (): { isActive: boolean } => ({ isActive: useAppFocus() });
