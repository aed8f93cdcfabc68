/*
 * Drives the client's saga and the clean-up of old sessions against a sandboxed wallet, and checks
 * what ends up in the store and on the disk. The first test is one long story in which each step
 * needs the state that the previous one left: a start that fails, one that works, a scan and a
 * rejected request. The second runs the clean-up three times and follows the list of sessions and
 * `localVersion`. Both make one method of `keyValueStore` reject, and must restore it before the
 * steps that need a working disk.
 */
import { walletReset } from 'app/core/store/walletEvents';
import { keyValueStore } from 'app/platform/keyValueStore';
import { ConnectMethod, SessionType } from 'kits/dapp';
import { runSaga, stdChannel } from 'redux-saga';
import { ALICE } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { actionQueue } from '../actionQueue';
import { sessionsManager } from '../sessionsManager';
import { getWalletClient } from './client';
import { clientStorage } from './clientStorage';
import { openTestWallet, propose, waitFor } from './testing/openTestWallet';
import { cleanUpWalletconnect, establishWCConnection, startWalletConnect } from './walletConnect';
import { walletConnectSaga } from './walletConnectSaga';

const sandbox = provideSandbox();

test('the client starts once it can, serves each dApp once, and forgets them with the wallet', async () => {
  const { store, openDapp, asked } = await openTestWallet(sandbox);
  const channel = stdChannel();
  const { dispatch, getState } = store;
  // The saga writes to the test's store, but takes its actions from `channel`. What the test puts
  // there reaches the saga without passing through the store's reducers.
  runSaga({ channel, dispatch, getState }, walletConnectSaga);
  const start = () => channel.put(startWalletConnect());
  const isUp = () => getState().walletConnect.isInitialized;

  const dapp = await openDapp();
  const { uri, answer } = await propose(dapp);
  const scan = () => establishWCConnection(uri, ConnectMethod.QR_CODE);
  const disk = jest.spyOn(keyValueStore, 'keys').mockRejectedValue(new Error('No disk'));
  start();
  // Waits until the start has really hit the failing disk. Otherwise the checks below could pass
  // merely because nothing had happened yet.
  await waitFor(() => disk.mock.calls.length > 0);
  await expect(scan()).rejects.toThrow("isn't available yet");
  expect(isUp()).toBe(false);

  disk.mockRestore();
  // Works although the last start failed, since the saga drops its failed `opening` promise and so
  // opens the client anew.
  start();
  await waitFor(isUp);
  // Each further start makes `takeLatest` cancel the previous run, whose `finally` removes its
  // listeners. If they piled up, the single proposal could be queued more than once.
  start();
  start();
  await scan();
  await asked();
  expect(getState().actionQueue.actions).toHaveLength(1);
  actionQueue.rejectCurrent();
  await expect(answer).rejects.toMatchObject({ code: 5000 });
  expect(getState().actionQueue.actions).toEqual([]);

  const read = async () => JSON.stringify(await clientStorage.getEntries());
  expect(await read()).toContain('Falcon');
  channel.put(walletReset());
  await waitFor(() => getWalletClient()?.core.pairing.getPairings().length === 0);
  expect(await read()).not.toContain('Falcon');
});

test('the sessions of older versions end once, those of pages stay', async () => {
  const { store } = await openTestWallet(sandbox);
  const add = (id: string, type: SessionType) =>
    sessionsManager.addSession({
      ...{ id, type, accounts: [ALICE], chainIds: [2020], connectMethod: ConnectMethod.QR_CODE },
      metadata: { name: 'Falcon', origin: 'https://falcon.example', icons: [] },
    });
  const list = () => sessionsManager.getAllSessions().map(({ id }) => id);
  await add('page', SessionType.INJECTED);
  await add('old', SessionType.WALLET_CONNECT);

  // While nothing can be written, the clean-up must leave `localVersion` at 0, or it would count
  // as done and never be tried again.
  const disk = jest.spyOn(keyValueStore, 'set').mockRejectedValue(new Error('No disk'));
  await cleanUpWalletconnect();
  expect(store.getState().walletConnect.localVersion).toBe(0);
  disk.mockRestore();
  // The next launch finds it again.
  await add('old', SessionType.WALLET_CONNECT);
  await cleanUpWalletconnect();
  expect(list()).toEqual(['page']);
  expect(store.getState().walletConnect.localVersion).toBe(1);

  // With `localVersion` at 1 the clean-up leaves even WalletConnect sessions alone, so one that
  // was added since stays.
  await add('new', SessionType.WALLET_CONNECT);
  await cleanUpWalletconnect();
  expect(list()).toEqual(['page', 'new']);
});
