import { setAppLoading } from 'app/core/app/appSlice';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { useCallback, useMemo } from 'react';

/** The work is done, but touches are still blocked for a moment. Nothing shows this state. */
export const SETTLING = 'settling';

/** Shows the loading overlay, with a text if one is given, or hides it. */
export function useSetAppLoading() {
  const dispatch = useAppDispatch();
  return useCallback(
    (loading: boolean | string) => void dispatch(setAppLoading(loading)),
    [dispatch],
  );
}

export function useAppLoading() {
  const loading = useAppSelector(state => state.app.appLoading);
  const setLoading = useSetAppLoading();
  return useMemo(() => [loading, setLoading] as const, [loading, setLoading]);
}
