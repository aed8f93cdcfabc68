import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { reset } from 'app/transactions/receiveSlice';
import { useEffect } from 'react';

/** A request doesn't outlive the screen that shows it; one that only covers it changes nothing. */
export function useRequestEnd(): void {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  useEffect(
    () => navigation.addListener('beforeRemove', () => dispatch(reset())),
    [navigation, dispatch],
  );
}
