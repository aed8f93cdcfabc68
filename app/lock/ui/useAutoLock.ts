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
 * By the phone's clock, which whoever holds the phone can set, and by one that nobody can. On Android that one stands
 * still while the phone sleeps.
 */
const readClocks = () => [Date.now(), performance.now()];

/** Stands here, since Android may close the app's window and keep the open wallet. */
let leftAt: number[] | undefined;

/** Locks the app when it comes back after having been away for as long as the settings say. */
export function useAutoLock(): void {
  const dispatch = useAppDispatch();
  const canLock = useAppSelector(({ auth, app }) => auth.appLockEnabled && app.isUnlocked);
  const delay = useAppSelector(state => state.settings.autoLock.value);
  const couldLock = useRef(canLock);

  // A phone's own prompt lies over the app, which counts as away: the time before it opened the wallet
  // says nothing.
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

  // Not by a state of React's: of a return that is left again at once it would show nothing, and the
  // time before it would count on.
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
    // A new window may hear no more of the return that has opened it.
    follow(appState.getCurrent());
    const stop = appState.subscribe(follow);
    return () => {
      stop();
      // After a reset the absence says nothing about the next wallet.
      if (!store.getState().app.isUnlocked) leftAt = undefined;
    };
  }, [comeBack]);
}

/** Whether the app is in the foreground. */
export const useActiveState = (): { isActive: boolean } => ({ isActive: useAppFocus() });
