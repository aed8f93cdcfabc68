import { prefetchNames } from 'app/chains/kns/knsApi';
import { appUnlocked } from 'app/core/store/walletEvents';
import { whenIdle } from 'app/design-system/time/waiting';
import { call, takeLatest } from 'redux-saga/effects';

const loadAddresses = () => import('app/wallets/state/heldWallets');

/** Has the names of the user's addresses at hand before a screen asks for them. */
export function* appUnlockSaga() {
  yield takeLatest(appUnlocked, prefetchKNSData);
}

function* prefetchKNSData() {
  try {
    // The home screen is drawn first.
    yield call(whenIdle);
    const { getAllAddresses }: Awaited<ReturnType<typeof loadAddresses>> =
      yield call(loadAddresses);
    const addresses: string[] = yield call(getAllAddresses);
    yield call(prefetchNames, addresses);
  } catch (error) {
    Log.error('prefetchKNSData', error);
  }
}
