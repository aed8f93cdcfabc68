import { isAnyOf } from '@reduxjs/toolkit';
import { store } from 'app/core/store/access';
import { privateKeyAdded, seedWalletAdded, walletReset } from 'app/core/store/walletEvents';
import {
  addAccountsIntoWallet,
  removeAccountFromWallet,
  removeWallet,
} from 'app/wallets/state/walletSlice';
import { call, debounce, takeEvery, takeLatest } from 'redux-saga/effects';
import { listenToNotifications, type MissedPress, rememberPress } from './listenToNotifications';
import { startNotificationsHandler, stopNotificationsHandler } from './notificationsSlice';

/** The screen of a new account stands before the server hears of it. */
const ACCOUNTS_SETTLE_MS = 1000;

// `accountsForgotten` isn't enough: an account whose wallet goes may still be watched.
const changesAccounts = isAnyOf(
  seedWalletAdded,
  privateKeyAdded,
  addAccountsIntoWallet,
  removeAccountFromWallet,
  removeWallet,
);

/** What follows a start or a stop. Either ends what the last one has begun. */
function createListener(missed: MissedPress) {
  return function* ({ type }: { type: string }) {
    const isStopped = type === stopNotificationsHandler.type;
    try {
      yield call(isStopped ? rememberPress : listenToNotifications, missed);
    } catch (error) {
      // The next unlock tries again.
      Log.error('notificationsSaga', error);
    }
  };
}

/** Listens between a start and the next stop, of which either ends the listening that goes on. */
export function* notificationsSaga() {
  yield takeLatest([startNotificationsHandler, stopNotificationsHandler], createListener({}));
  yield debounce(ACCOUNTS_SETTLE_MS, changesAccounts, tellServer, 'updateNotificationForAddresses');
  yield takeEvery(walletReset, tellServer, 'resetDevice');
}

/** The code that asks servers isn't part of the first screen. */
async function tellServer(change: 'updateNotificationForAddresses' | 'resetDevice'): Promise<void> {
  try {
    const changes = await import('./servedDevice');
    await store.dispatch(changes[change]());
  } catch (error) {
    Log.error('notificationsSaga', error);
  }
}
