import { setAppLoading } from 'app/core/app/appSlice';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { useCallback, useMemo } from 'react';

/** All is done, and only touches are still held back: nothing shows it. */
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
