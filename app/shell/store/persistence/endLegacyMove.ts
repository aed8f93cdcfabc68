import { appUnlocked } from 'app/core/store/walletEvents';
import type { RootState } from 'app/shell/store/store';
import { isMoveOver, recordMove } from 'app/wallets/legacy/detectLegacyWallet';
import type { Persistor } from 'redux-persist';
import { call, select, takeEvery } from 'redux-saga/effects';
import type { EntryStorage } from './entryStorage';

/**
 * Marks the migration of an older install's wallets as complete, but only once their list is written to the device: a
 * crash before that would lose the wallets' names. Tried again at each unlock.
 */
export function* endLegacyMove(persistor: Persistor, storage: EntryStorage) {
  const { store } = storage;
  yield takeEvery(appUnlocked, function* () {
    const isMoved: boolean = yield select((state: RootState) => state.wallet.migratedFromLegacy);
    if (!isMoved) return;
    try {
      const isOver: boolean = yield call(isMoveOver, store);
      if (isOver) return;
      yield call(persistor.flush);
      // `flush` doesn't report whether the device has accepted the write. `writeRefused` repeats a failed write, and
      // rejects if that fails, too.
      yield call([storage, storage.writeRefused]);
      yield call(recordMove, store, 'over');
    } catch (error) {
      Log.error('endLegacyMove', error);
    }
  });
}
