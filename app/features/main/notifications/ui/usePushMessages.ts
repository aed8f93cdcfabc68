import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { useEffect } from 'react';
import { stopNotificationsHandler } from '../state/notificationsSlice';

/** Handles push messages while the wallet is unlocked and the calling component is mounted. */
export function usePushMessages(): void {
  const dispatch = useAppDispatch();
  const isUnlocked = useAppSelector(({ app }) => app.isUnlocked);

  useEffect(() => {
    if (!isUnlocked) return;
    import('../state/initNotifications')
      .then(({ initNotifications }) => dispatch(initNotifications()))
      .catch(error => Log.error('usePushMessages', error));
    return () => void dispatch(stopNotificationsHandler());
  }, [dispatch, isUnlocked]);
}
