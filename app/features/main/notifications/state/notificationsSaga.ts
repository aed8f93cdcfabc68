import { isAnyOf } from '@reduxjs/toolkit';
import {
  accountsForgotten,
  privateKeyAdded,
  seedWalletAdded,
  walletReset,
} from 'app/core/store/walletEvents';
import { addAccountsIntoWallet, removeAccountFromWallet } from 'app/wallets/state/walletSlice';
import { call, debounce, put, takeEvery, takeLatest } from 'redux-saga/effects';
import { listenToNotifications } from './listenToNotifications';
import { startNotificationsHandler, stopNotificationsHandler } from './notificationsSlice';
import { resetDevice, updateNotificationForAddresses } from './servedDevice';

/** The screen of a new account stands before the server hears of it. */
const ACCOUNTS_SETTLE_MS = 1000;

const changesAccounts = isAnyOf(
  seedWalletAdded,
  privateKeyAdded,
  addAccountsIntoWallet,
  removeAccountFromWallet,
  accountsForgotten,
);

function* listenUntilStopped({ type }: { type: string }) {
  if (type === stopNotificationsHandler.type) return;
  try {
    yield call(listenToNotifications);
  } catch (error) {
    // The next unlock tries again.
    Log.error('notificationsSaga', error);
  }
}

/** Listens between a start and the next stop, of which either ends the listening that goes on. */
export function* notificationsSaga() {
  yield takeLatest([startNotificationsHandler, stopNotificationsHandler], listenUntilStopped);
  yield debounce(ACCOUNTS_SETTLE_MS, changesAccounts, function* () {
    yield put(updateNotificationForAddresses());
  });
  yield takeEvery(walletReset, function* () {
    yield put(resetDevice());
  });
}
