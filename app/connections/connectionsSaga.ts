import { getDapps } from 'app/chains/dappAccess';
import { accountsForgotten, walletReset } from 'app/core/store/walletEvents';
import { put, takeEvery } from 'redux-saga/effects';
import { resetSessionsData } from './resetSessionsData';

/** dApps lose the accounts that the wallet loses. */
export function* connectionsSaga() {
  yield takeEvery(accountsForgotten, ({ payload }) => leaveDapps(payload));
  yield takeEvery(walletReset, function* () {
    yield put(resetSessionsData());
  });
}

async function leaveDapps(addresses: string[]): Promise<void> {
  const { sessionsManager } = getDapps();
  try {
    await Promise.all(
      sessionsManager
        .getAllSessions()
        .map(({ id }) => sessionsManager.removeAccountsInSession(id, addresses)),
    );
  } catch (error) {
    Log.error('connectionsSaga', error);
  }
}
