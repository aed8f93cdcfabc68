import { getDapps } from 'app/chains/dappAccess';
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { accountsForgotten, walletReset } from 'app/core/store/walletEvents';
import { put, takeEvery } from 'redux-saga/effects';
import { actionQueue } from './actionQueue';

/** Ends the connections with all dApps. */
export const resetSessionsData = typedCreateAsyncThunk(
  'sessions/resetData',
  async (_: undefined, { rejectWithValue }) => {
    try {
      await getDapps().sessionsManager.deleteAllSessions();
    } catch (error) {
      return rejectWithValue(error);
    }
  },
);

/** dApps lose the accounts that the wallet loses. */
export function* connectionsSaga() {
  yield takeEvery(accountsForgotten, ({ payload }) => leaveDapps(payload));
  yield takeEvery(walletReset, function* () {
    // Nobody is asked in the name of a wallet that is gone.
    actionQueue.reset();
    yield put(resetSessionsData());
  });
}

async function leaveDapps(addresses: string[]): Promise<void> {
  const { sessionsManager } = getDapps();
  try {
    await sessionsManager.init();
    await Promise.all(
      sessionsManager
        .getAllSessions()
        .map(({ id }) => sessionsManager.removeAccountsInSession(id, addresses)),
    );
  } catch (error) {
    Log.error('connectionsSaga', error);
  }
}
