import { call, takeLatest } from 'redux-saga/effects';
import { listenToNotifications } from './listenToNotifications';
import { startNotificationsHandler, stopNotificationsHandler } from './notificationsHandler';

function* listenUntilStopped({ type }: { type: string }) {
  if (type === stopNotificationsHandler.type) return;
  try {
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
