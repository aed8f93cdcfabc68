import { connectionsSaga } from 'app/connections/connectionsSaga';
import { setIsReady } from 'app/core/app/appSlice';
import { whenIdle } from 'app/design-system/time/waiting';
import { notificationsSaga } from 'app/features/main/notifications/state/notificationsSaga';
import { all, call, put, spawn, take, takeEvery } from 'redux-saga/effects';
import { screensLoaded } from '../navigation/loadingScreens';
import { appUnlockSaga } from './appUnlockSaga';
import { bootstrap } from './bootstrap';
import { checkAppLockStatus } from './checkAppLockStatus';
import { chainListActions, handleChainConfigsChanged } from './handleChainConfigsChanged';

/** Acts once per process, however often the navigation root becomes ready. */
function* bootstrapSaga() {
  yield take(bootstrap.type);
  yield call(checkAppLockStatus);
  yield put(setIsReady(true));
  yield call(loadTheRest);
}

/** Neither the loaders nor their code may hold up the first screen. */
async function loadTheRest(): Promise<void> {
  try {
    await screensLoaded();
    await whenIdle();
    const { startLoaders } = await import('./startLoaders');
    startLoaders();
  } catch (error) {
    Log.error('startLoaders', error);
  }
}

function* watchChainConfigChange() {
  yield takeEvery(chainListActions, handleChainConfigsChanged);
}

/** The long-running workflows. Each runs on its own, so that none takes another down. */
export function* rootSaga() {
  yield all(
    [watchChainConfigChange, bootstrapSaga, appUnlockSaga, connectionsSaga, notificationsSaga].map(
      saga => spawn(saga),
    ),
  );
}
