import { getDapps } from 'app/chains/dappAccess';
import { store } from 'app/core/store/access';
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { accountsForgotten, appUnlocked, walletReset } from 'app/core/store/walletEvents';
import { selectAccountById } from 'app/wallets/state/selectWallets';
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
  yield takeEvery(appUnlocked, leaveLostAccounts);
  yield takeEvery(walletReset, function* () {
    // Nobody is asked in the name of a wallet that is gone.
    actionQueue.reset();
    yield put(resetSessionsData());
  });
}

/**
 * Takes away from dApps what the open wallet doesn't hold: the app may have ended between an account's removal
 * and that of its connections. Who adds the account again later hasn't agreed to them.
 */
export async function leaveLostAccounts(): Promise<void> {
  const state = store.getState();
  if (!state.app.isUnlocked) return;
  const known = getDapps()
    .sessionsManager.getAllSessions()
    .flatMap(({ accounts }) => accounts);
  await leaveDapps(known.filter(address => !selectAccountById(state, address)));
}

async function leaveDapps(addresses: string[]): Promise<void> {
  const { sessionsManager } = getDapps();
  try {
    // Those of this run lose them also when the stored ones can't be read.
    await sessionsManager.init().catch(error => Log.error('leaveDapps', error));
    await Promise.all(
      sessionsManager
        .getAllSessions()
        .map(({ id }) => sessionsManager.removeAccountsInSession(id, addresses)),
    );
  } catch (error) {
    Log.error('connectionsSaga', error);
  }
}
