import { notificationsSaga } from 'app/features/main/notifications/state/notificationsSaga';
import { all, put, spawn, take } from 'redux-saga/effects';
import { setIsReady } from '../app/appSlice';
import { bootstrap } from './bootstrap';

/** Acts once per process, however often the navigation root becomes ready. */
function* bootstrapSaga() {
  yield take(bootstrap.type);
  yield put(setIsReady(true));
}

/** The long-running workflows. Each runs on its own, so that none takes another down. */
export function* rootSaga() {
  yield all([spawn(bootstrapSaga), spawn(notificationsSaga)]);
}
