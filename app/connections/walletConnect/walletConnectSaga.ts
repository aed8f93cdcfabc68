import { keepLoading } from 'app/core/loading/keepLoading';
import { store } from 'app/core/store/access';
import { walletReset } from 'app/core/store/walletEvents';
import { timeOutAsync, whenIdle } from 'app/design-system/time/waiting';
import { createQueue } from 'kits/wallet/createQueue';
import { call, put, takeLatest } from 'redux-saga/effects';
import { getWalletClient, provideWalletClient, type WalletClient } from './client';
import { clientAskedFor, startWalletConnect } from './startWalletConnect';
import { setInitialized } from './walletConnectSlice';

const LONGEST_START_MS = 30_000;

let opening: Promise<WalletClient> | undefined;
/** A new client waits until the one before it is forgotten. */
const inTurn = createQueue();

async function open(): Promise<WalletClient> {
  try {
    const { openWalletClient } = await import('./openWalletClient');
    // What serves its events is there before them: the client brings up each of them once, heard or not.
    await import('./servePeers');
    return await openWalletClient();
  } catch (error) {
    // The next start tries again.
    opening = undefined;
    throw error;
  }
}

/** After the first screen, unless somebody waits for it. Not in turn: a reset of the wallet can't wait for it. */
async function loadCode(): Promise<void> {
  await Promise.race([whenIdle(), clientAskedFor]);
  await keepLoading(() => Promise.all([import('./openWalletClient'), import('./servePeers')]));
}

/** Gives nothing when it can't be had now. */
async function initWalletConnect(): Promise<WalletClient | undefined> {
  try {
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
  if (!getWalletClient()) yield call(loadCode);
  // Nothing that arrives between two runs gets lost: the next one listens at once.
  const client: WalletClient | undefined =
    getWalletClient() ?? (yield call(inTurn, initWalletConnect));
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

/** Ends the client of a wallet that is gone, with all that it has stored. */
async function forgetClient(): Promise<void> {
  const { clearClientStorage, clientStorage } = await import('./clientStorage');
  try {
    // dApps hear of it also when the client hasn't started in this run.
    if (!opening && (await clientStorage.getKeys()).length > 0) opening = open();
    const end = opening?.then(client => client.end());
    if (end) await timeOutAsync([end], undefined, { timeOut: LONGEST_START_MS });
  } catch (error) {
    Log.error('forgetClient', error);
  }
  opening = undefined;
  await clearClientStorage().catch(error => Log.error('forgetClient', error));
}

function* startAnew() {
  provideWalletClient(undefined);
  yield put(setInitialized(false));
  yield call(inTurn, forgetClient);
}

/** Runs the client by which dApps on other devices reach the wallet. */
export function* walletConnectSaga() {
  yield takeLatest([startWalletConnect, walletReset], ({ type }) =>
    type === walletReset.type ? startAnew() : walletConnectHandler(),
  );
}
