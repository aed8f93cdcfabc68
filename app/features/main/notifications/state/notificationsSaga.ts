import { call, takeLatest } from 'redux-saga/effects';
import { startNotificationsHandler, stopNotificationsHandler } from './notificationsHandler';

const loadListener = () => import('./listenToNotifications');

/** Listens between a start and the next stop. Either ends the listening that goes on. */
export function* notificationsSaga() {
  yield takeLatest(
    [startNotificationsHandler, stopNotificationsHandler],
    function* ({ type }: { type: string }) {
      if (type === stopNotificationsHandler.type) return;
      const { listenToNotifications }: Awaited<ReturnType<typeof loadListener>> =
        yield call(loadListener);
      yield call(listenToNotifications);
    },
  );
}
