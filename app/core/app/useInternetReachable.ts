import { useAppDispatch } from 'app/core/store/hooks';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { reachability } from 'app/platform/reachability';
import { useCallback, useEffect } from 'react';
import { setIsInternetReachable } from './appSlice';

/** Stores whether the internet can be reached. If that is unknown, it counts as reachable. */
export function useInternetReachable(): void {
  const dispatch = useAppDispatch();
  const isFocused = useAppFocus();
  const tell = useCallback(
    (isReachable = true) => void dispatch(setIsInternetReachable(isReachable)),
    [dispatch],
  );

  useEffect(() => {
    if (!isFocused) return;
    // Reads the current state, because changes aren't reported while the app is in the background.
    reachability.getCurrent().then(tell, error => Log.error('useInternetReachable', error));
    return reachability.subscribe(tell);
  }, [isFocused, tell]);
}
