import { store } from 'app/core/store/access';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { appState } from 'app/platform/appState';
import type { AppStateStatus } from 'app/platform/appState/types';
import { useEffect, useRef } from 'react';
import { lock } from '../unlock';

/**
 * Two clocks, because each can be wrong: the app locks if either shows that the delay is over. Anyone who holds the
 * phone can change the first one. The second one stops on Android while the phone sleeps.
 */
const readClocks = () => [Date.now(), performance.now()];

/**
 * When the app left the foreground. Not in the component's state: Android may close the app's window but keep the
 * process, with the wallet unlocked.
 */
let leftAt: number[] | undefined;

/** Locks the app when it returns to the foreground after the auto-lock delay or later. */
export function useAutoLock(): void {
  const dispatch = useAppDispatch();
  const canLock = useAppSelector(({ auth, app }) => auth.appLockEnabled && app.isUnlocked);
  const delay = useAppSelector(state => state.settings.autoLock.value);
  const couldLock = useRef(canLock);

  // While the system's biometric prompt covers the app, the app counts as away. So the time away starts anew at the
  // unlock. Otherwise, it could lock the wallet again at once.
  useEffect(() => {
    if (canLock && !couldLock.current && leftAt) leftAt = readClocks();
    couldLock.current = canLock;
  }, [canLock]);

  const comeBack = useLatestHandler((since: number[]) => {
    if (!canLock || delay <= 0) return;
    const awayMs = readClocks().map((now, clock) => now - (since[clock] ?? now));
    if (awayMs.every(ms => ms >= 0 && ms < delay * 1000)) return;
    void dispatch(lock());
    trackingManager.stopSession();
    trackingManager.sendEvent(
      TrackingActionType.Noop,
      TrackingCategory.Authenticate,
      'Auto Locked',
      { action_properties: { value: delay } },
    );
  });

  // Not with `useAppFocus`: React may skip a short return to the app, and the time away before it would still count.
  useEffect(() => {
    const follow = (status: AppStateStatus) => {
      if (status !== 'active') {
        leftAt ??= readClocks();
        return;
      }
      const since = leftAt;
      leftAt = undefined;
      if (since) comeBack(since);
    };
    // A window that has just been opened may have missed the event that the app is active.
    follow(appState.getCurrent());
    const stop = appState.subscribe(follow);
    return () => {
      stop();
      // After a reset, the time away must not lock the next wallet.
      if (!store.getState().app.isUnlocked) leftAt = undefined;
    };
  }, [comeBack]);
}

export const useActiveState = (): { isActive: boolean } => ({ isActive: useAppFocus() });
