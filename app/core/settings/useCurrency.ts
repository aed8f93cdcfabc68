import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { useCallback } from 'react';
import { Currencies, type CurrencyCode } from './currencies';
import { setCurrency } from './settingsSlice';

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
