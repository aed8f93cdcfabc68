/*
 * Deletes copies of damaged entries and drops unwritten texts at each wallet reset; a failure is
 * only logged, so later resets are still handled.
 */
import { walletReset } from 'app/core/store/walletEvents';
import { call, takeEvery } from 'redux-saga/effects';
import type { EntryStorage } from './entryStorage';

function* forget(storage: EntryStorage) {
  try {
    yield call([storage, storage.forgetFormerWallets]);
  } catch (error) {
    Log.error('Forgetting the former wallets', error);
  }
}

export function* forgetOnReset(storage: EntryStorage) {
  yield takeEvery(walletReset.type, forget, storage);
}
