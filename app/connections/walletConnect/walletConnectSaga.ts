import { keepLoading } from 'app/core/loading/keepLoading';
import { store } from 'app/core/store/access';
import { walletReset } from 'app/core/store/walletEvents';
import { whenIdle } from 'app/design-system/time/waiting';
import { createQueue } from 'kits/createQueue';
import { waitAtMost } from 'kits/waitAtMost';
import { call, put, takeLatest } from 'redux-saga/effects';
import { getWalletClient, provideWalletClient, type WalletClient } from './client';
import { clientRequested, startWalletConnect } from './startWalletConnect';
import { setInitialized } from './walletConnectSlice';

const LONGEST_START_MS = 30_000;

let opening: Promise<WalletClient> | undefined;
/** Runs one task after the other: a new client must wait until the previous one is deleted. */
const inTurn = createQueue();

async function open(): Promise<WalletClient> {
  try {
    const { openWalletClient } = await import('./openWalletClient');
    // `servePeers` is loaded before the client starts. The client emits each event only once, even if nothing listens
    // yet.
    await import('./servePeers');
    return await openWalletClient();
  } catch (error) {
    // Makes the next start try again.
    opening = undefined;
    throw error;
  }
}

/**
 * Loads the client's code when the app is idle, or earlier if something waits for the client. Not `inTurn`, since a
 * reset of the wallet mustn't wait for this.
 */
async function loadCode(): Promise<void> {
  await Promise.race([whenIdle(), clientRequested]);
  await keepLoading(() => Promise.all([import('./openWalletClient'), import('./servePeers')]));
}

/** Returns `undefined` if the client fails to start, or isn't running after 30 seconds. */
async function initWalletConnect(): Promise<WalletClient | undefined> {
  try {
    opening ??= open();
    const opened = opening;
    // If the client takes longer, this saga runs again once it is ready. Perhaps the app was only in the background for
    // a while.
    const startLater = () =>
      void opened.then(
        () => store.dispatch(startWalletConnect()),
        error => Log.error('initWalletConnect', error),
      );
    return await waitAtMost(LONGEST_START_MS, opened, startLater);
  } catch (error) {
    Log.error('initWalletConnect', error);
    return undefined;
  }
}

function* walletConnectHandler() {
  if (!getWalletClient()) yield call(loadCode);
  // Each `startWalletConnect` runs this saga again, and stops its previous run with its listeners. A running client is
  // used at once, so that it gets new listeners before the next event.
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
    // Removes the listeners of this run. The next run adds its own.
    stop();
  }
}

/** Ends the client of a deleted wallet, and deletes all that the client has stored. */
async function forgetClient(): Promise<void> {
  const { clearClientStorage, clientStorage } = await import('./clientStorage');
  try {
    // If the client hasn't run since launch, it is started to tell the dApps that their sessions are over.
    if (!opening && (await clientStorage.getKeys()).length > 0) opening = open();
    const end = opening?.then(client => client.end());
    if (end) await waitAtMost(LONGEST_START_MS, end);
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
