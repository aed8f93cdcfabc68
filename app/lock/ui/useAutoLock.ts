import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { appState } from 'app/platform/appState';
import { useEffect, useRef } from 'react';
import { lock } from '../unlock';

/** Locks the app when it comes back after having been away for as long as the settings say. */
export function useAutoLock(): void {
  const dispatch = useAppDispatch();
  const canLock = useAppSelector(({ auth, app }) => auth.appLockEnabled && app.isUnlocked);
  const delay = useAppSelector(state => state.settings.autoLock.value);
  const leftAt = useRef<number>(undefined);

  // A phone's own prompt lies over the app, which counts as away: the time before it opened the wallet
  // says nothing.
  useEffect(() => {
    if (canLock && leftAt.current !== undefined) leftAt.current = Date.now();
  }, [canLock]);

  const comeBack = useLatestHandler((since: number) => {
    if (!canLock || delay <= 0) return;
    const awayMs = Date.now() - since;
    // Whoever holds the phone can set its clock back: less than no time is no short absence.
    if (awayMs >= 0 && awayMs < delay * 1000) return;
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
  useEffect(
    () =>
      appState.subscribe(status => {
        if (status !== 'active') {
          leftAt.current ??= Date.now();
          return;
        }
        const since = leftAt.current;
        leftAt.current = undefined;
        if (since !== undefined) comeBack(since);
      }),
    [comeBack],
  );
}

/** Whether the app is in the foreground. */
export const useActiveState = (): { isActive: boolean } => ({ isActive: useAppFocus() });
