import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { reset } from 'app/transactions/receiveSlice';
import { useEffect } from 'react';

/** Deletes the payment request when its screen closes, but not when another screen covers it. */
export function useRequestEnd(): void {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  useEffect(
    () => navigation.addListener('beforeRemove', () => dispatch(reset())),
    [navigation, dispatch],
  );
}
