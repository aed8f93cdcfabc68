import { keepLoading } from 'app/core/loading/keepLoading';
import { store } from 'app/core/store/access';
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { accountsForgotten, appUnlocked, walletReset } from 'app/core/store/walletEvents';
import { selectAccountById } from 'app/wallets/state/selectWallets';
import { put, takeEvery } from 'redux-saga/effects';
import { actionQueue } from './actionQueue';

/** Not a static import: this file is part of the first bundle. */
async function loadSessionsManager() {
  const { sessionsManager } = await keepLoading(() => import('./sessionsManager'));
  return sessionsManager;
}

/** Ends the connections with all dApps. */
export const resetSessionsData = typedCreateAsyncThunk(
  'sessions/resetData',
  async (_: undefined, { rejectWithValue }) => {
    try {
      const sessionsManager = await loadSessionsManager();
      await sessionsManager.deleteAllSessions();
    } catch (error) {
      return rejectWithValue(error);
    }
  },
);

/** Removes deleted accounts from the dApps' sessions. Ends all sessions when the wallet is reset. */
export function* connectionsSaga() {
  yield takeEvery(accountsForgotten, ({ payload }) => leaveDapps(payload));
  yield takeEvery(appUnlocked, disconnectLostAccounts);
  yield takeEvery(walletReset, function* () {
    // The queued requests were for the wallet that was just deleted.
    actionQueue.reset();
    yield put(resetSessionsData());
  });
}

/**
 * Removes accounts that the wallet no longer holds from the dApps' sessions: the app may have closed between deleting
 * an account and updating the sessions. If the user adds the account again, dApps mustn't get it back unasked.
 */
export async function disconnectLostAccounts(): Promise<void> {
  const sessionsManager = await loadSessionsManager();
  const state = store.getState();
  if (!state.app.isUnlocked) return;
  const known = sessionsManager.getAllSessions().flatMap(({ accounts }) => accounts);
  await leaveDapps(known.filter(address => !selectAccountById(state, address)));
}

async function leaveDapps(addresses: string[]): Promise<void> {
  const sessionsManager = await loadSessionsManager();
  try {
    // If the stored sessions can't be read, the accounts are still removed from the sessions that were added since
    // launch.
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
