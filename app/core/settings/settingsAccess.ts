import { store } from 'app/core/store/access';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { useCallback, useMemo } from 'react';
import { Currencies, type CurrencyCode } from './currencies';
import { type AutoLockDelay, setAutoLock, setCurrency, setShowBalance } from './settingsSlice';

/** The currency that values are shown in, and the function that changes it. */
export function useCurrency() {
  const dispatch = useAppDispatch();
  const currency = useAppSelector(state => state.settings.currency);
  const choose = useCallback(
    (code: CurrencyCode) => {
      dispatch(setCurrency(Currencies[code]));
    },
    [dispatch],
  );
  return [currency, choose] as const;
}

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

export function dispatchAutoLock({ value }: AutoLockDelay): void {
  try {
    store.dispatch(setAutoLock({ value }));
  } catch (error) {
    Log.warn('(dispatch) setAutoLock | e: ', error);
  }
}
