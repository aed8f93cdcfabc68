import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { useMemo } from 'react';
import { setShowBalance } from './settingsSlice';

/** Whether balances are hidden, and the function that hides or shows them. */
export function useAsteriskBalance() {
  const dispatch = useAppDispatch();
  const isShown = useAppSelector(state => state.settings.showBalance);
  return useMemo(() => {
    /** Returns whether balances are shown now. */
    const toggle = () => {
      dispatch(setShowBalance(!isShown));
      return !isShown;
    };
    return [!isShown, toggle] as const;
  }, [dispatch, isShown]);
}
