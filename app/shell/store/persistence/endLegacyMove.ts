import { appUnlocked } from 'app/core/store/walletEvents';
import type { RootState } from 'app/shell/store/store';
import { isMoveOver, recordMove } from 'app/wallets/legacy/detectLegacyWallet';
import type { Persistor } from 'redux-persist';
import { call, select, takeEvery } from 'redux-saga/effects';
import type { EntryStorage } from './entryStorage';

/**
 * Closes the move of an older install's wallets once their list lies on the device: a crash before that
 * would cost their names. It is tried again at each unlock.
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
      // That one doesn't tell whether the device took it.
      yield call([storage, storage.writeRefused]);
      yield call(recordMove, store, 'over');
    } catch (error) {
      Log.error('endLegacyMove', error);
    }
  });
}
