import { store } from 'app/core/store/access';
import { walletReset } from 'app/core/store/walletEvents';
import { timeOutAsync, whenIdle } from 'app/design-system/time/waiting';
import { call, put, takeEvery, takeLatest } from 'redux-saga/effects';
import { getWalletClient, provideWalletClient, type WalletClient } from './client';
import { startWalletConnect } from './startWalletConnect';
import { setInitialized } from './walletConnectSlice';

const LONGEST_START_MS = 30_000;

let opening: Promise<WalletClient> | undefined;

async function open(): Promise<WalletClient> {
  try {
    const { openWalletClient } = await import('./openWalletClient');
    return await openWalletClient();
  } catch (error) {
    // The next start tries again.
    opening = undefined;
    throw error;
  }
}

/** Gives nothing when it can't be had now. */
async function initWalletConnect(): Promise<WalletClient | undefined> {
  try {
    await whenIdle();
    opening ??= open();
    const opened = opening;
    // The app may only have been in the background for a while.
    const startLater = () =>
      void opened.then(
        () => store.dispatch(startWalletConnect()),
        error => Log.error('initWalletConnect', error),
      );
    return await timeOutAsync([opened], startLater, { timeOut: LONGEST_START_MS });
  } catch (error) {
    Log.error('initWalletConnect', error);
    return undefined;
  }
}

function* walletConnectHandler() {
  // Nothing that arrives between two runs gets lost: the next one listens at once.
  const client: WalletClient | undefined = getWalletClient() ?? (yield call(initWalletConnect));
  if (!client) return;
  const { servePeers } = yield call(() => import('./servePeers'));
  const stop: () => void = yield call(servePeers, client);
  try {
    provideWalletClient(client);
    yield put(setInitialized(true));
    yield call(() => new Promise(() => undefined));
  } finally {
    // A newer start takes over.
    stop();
  }
}

async function forgetClient(): Promise<void> {
  try {
    const { clearClientStorage } = await import('./clientStorage');
    await clearClientStorage();
    // While it runs, it writes again what it has in memory.
    await getWalletClient()?.forget();
  } catch (error) {
    Log.error('forgetClient', error);
  }
}

/** Runs the client by which dApps on other devices reach the wallet. */
export function* walletConnectSaga() {
  yield takeLatest(startWalletConnect, walletConnectHandler);
  yield takeEvery(walletReset, forgetClient);
}
