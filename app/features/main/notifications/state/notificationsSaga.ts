import { isAnyOf } from '@reduxjs/toolkit';
import { store } from 'app/core/store/access';
import {
  privateKeyAdded,
  seedWalletAdded,
  walletReset,
  zivederWalletAdded,
} from 'app/core/store/walletEvents';
import {
  addAccountsIntoWallet,
  removeAccountFromWallet,
  removeWallet,
} from 'app/wallets/state/walletSlice';
import { call, debounce, takeEvery, takeLatest } from 'redux-saga/effects';
import { listenToNotifications, type MissedPress, rememberPress } from './listenToNotifications';
import { startNotificationsHandler, stopNotificationsHandler } from './notificationsSlice';

/** Leaves time to show the screen of a new account before the server gets its address. */
const ACCOUNTS_SETTLE_MS = 1000;

// `accountsForgotten` isn't enough: it isn't sent when an account is removed that another wallet still watches.
const changesAccounts = isAnyOf(
  seedWalletAdded,
  privateKeyAdded,
  zivederWalletAdded,
  addAccountsIntoWallet,
  removeAccountFromWallet,
  removeWallet,
);

/** Handles a start or a stop. `takeLatest` cancels the handler of the previous one. */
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

/**
 * Handles push messages from a start until the next stop. Updates the server when accounts change or the app is reset.
 */
export function* notificationsSaga() {
  yield takeLatest([startNotificationsHandler, stopNotificationsHandler], createListener({}));
  yield debounce(ACCOUNTS_SETTLE_MS, changesAccounts, tellServer, 'updateNotificationForAddresses');
  yield takeEvery(walletReset, tellServer, 'resetDevice');
}

/** Imports the code on demand, because the first screen doesn't need it. */
async function tellServer(change: 'updateNotificationForAddresses' | 'resetDevice'): Promise<void> {
  try {
    const changes = await import('./servedDevice');
    await store.dispatch(changes[change]());
  } catch (error) {
    Log.error('notificationsSaga', error);
  }
}
