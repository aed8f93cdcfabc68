import { call, takeLatest } from 'redux-saga/effects';
import { startNotificationsHandler, stopNotificationsHandler } from './notificationsHandler';

const loadListener = () => import('./listenToNotifications');

function* listenUntilStopped({ type }: { type: string }) {
  if (type === stopNotificationsHandler.type) return;
  try {
    const { listenToNotifications }: Awaited<ReturnType<typeof loadListener>> =
      yield call(loadListener);
    yield call(listenToNotifications);
  } catch (error) {
    // The next unlock tries again.
    Log.error('notificationsSaga', error);
  }
}

/** Listens between a start and the next stop. Either ends the listening that goes on. */
export function* notificationsSaga() {
  yield takeLatest([startNotificationsHandler, stopNotificationsHandler], listenUntilStopped);
}
