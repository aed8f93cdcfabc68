import { useAppDispatch } from 'app/core/store/hooks';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { reachability } from 'app/platform/reachability';
import { useCallback, useEffect } from 'react';
import { setIsInternetReachable } from './appSlice';

/** Keeps the store told whether the internet can be reached; when nobody knows, it can. */
export function useInternetReachable(): void {
  const dispatch = useAppDispatch();
  const isFocused = useAppFocus();
  const tell = useCallback(
    (isReachable = true) => void dispatch(setIsInternetReachable(isReachable)),
    [dispatch],
  );

  useEffect(() => {
    if (!isFocused) return;
    // Nobody has heard of what changed while the app was away.
    reachability.getCurrent().then(tell, error => Log.error('useInternetReachable', error));
    return reachability.subscribe(tell);
  }, [isFocused, tell]);
}
