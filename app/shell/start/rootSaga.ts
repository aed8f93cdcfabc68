/*
 * Starts the app's long-running workflows and defines those that react to changed networks, to the
 * app becoming ready and to an unlock. `rootSaga` spawns them, and the watchers then wait for
 * their actions. The async functions of `appUnlockSaga` wait until the app is idle before they
 * import the code they need. They also catch their own errors: one that escaped would go up
 * through `takeLatest` and end all watchers of `appUnlockSaga`.
 */
import { connectionsSaga } from 'app/connections/connectionsSaga';
import { walletConnectSaga } from 'app/connections/walletConnect/walletConnectSaga';
import { setIsReady } from 'app/core/app/appSlice';
import { keepLoading } from 'app/core/loading/keepLoading';
import { store } from 'app/core/store/access';
import { appUnlocked } from 'app/core/store/walletEvents';
import { whenIdle } from 'app/design-system/time/waiting';
import { notificationsSaga } from 'app/features/main/notifications/state/notificationsSaga';
import { gasEstimationSaga } from 'app/transactions/fees/gasEstimationSaga';
import { outboxSaga } from 'app/transactions/sending/outbox';
import type { Persistor } from 'redux-persist';
import { all, spawn, takeEvery, takeLatest } from 'redux-saga/effects';
import { endLegacyMove } from '../store/persistence/endLegacyMove';
import { type EntryStorage, forgetOnReset } from '../store/persistence/entryStorage';
import { chainListActions, handleChainConfigsChanged } from './handleChainConfigsChanged';

function* watchChainConfigChange() {
  yield takeEvery(chainListActions, handleChainConfigsChanged);
}

function* appUnlockSaga() {
  // Either action starts a run. `takeLatest` cancels only the saga's side of an earlier run, not
  // its promise, so two runs of the async function can overlap when both actions come close
  // together.
  yield takeLatest([setIsReady, appUnlocked], deleteUnusedPins);
  yield takeLatest(setIsReady, clearUpAfterSignIn);
  yield takeLatest(appUnlocked, prefetchKNSData);
  yield takeLatest(appUnlocked, followSentTransactions);
}

async function deleteUnusedPins(): Promise<void> {
  try {
    // The wait comes before the import, so that loading the module doesn't compete with the screen
    // either.
    await whenIdle();
    const appLock = await import('app/lock/appLock');
    await store.dispatch(appLock.deleteUnusedPins());
  } catch (error) {
    Log.error('deleteUnusedPins', error);
  }
}

async function clearUpAfterSignIn(): Promise<void> {
  try {
    await whenIdle();
    const { forgetOldSignIn } = await import('app/wallets/ziveder/startedSignIn');
    await forgetOldSignIn();
  } catch (error) {
    Log.error('clearUpAfterSignIn', error);
  }
}

async function followSentTransactions(): Promise<void> {
  try {
    await whenIdle();
    const { followPendingActivities } = await keepLoading(
      () => import('app/transactions/sending/followActivity'),
    );
    followPendingActivities();
  } catch (error) {
    Log.error('followSentTransactions', error);
  }
}

/** Prefetches the names of the user's addresses, before a screen needs them. */
async function prefetchKNSData(): Promise<void> {
  try {
    // The home screen renders first.
    await whenIdle();
    const { getAllAddresses } = await import('app/wallets/state/heldWallets');
    const { prefetchNames } = await import('app/chains/kns/knsApi');
    await prefetchNames(await getAllAddresses());
  } catch (error) {
    Log.error('prefetchKNSData', error);
  }
}

/** The long-running workflows. Each runs on its own, so that an error in one doesn't stop the others. */
export function* rootSaga(persistor: Persistor, storage: EntryStorage) {
  // `spawn` doesn't block, so `all` completes as soon as everything is started, and the detached
  // sagas run on after `rootSaga` has returned.
  yield all([
    ...[
      watchChainConfigChange,
      appUnlockSaga,
      connectionsSaga,
      walletConnectSaga,
      notificationsSaga,
      gasEstimationSaga,
      outboxSaga,
    ].map(saga => spawn(saga)),
    spawn(forgetOnReset, storage),
    spawn(endLegacyMove, persistor, storage),
  ]);
}
