/*
 * Plays the life of the client through its saga: a start on a broken disk, a start that succeeds,
 * one proposal, and a reset of the wallet followed by a new start. Actions go in through a
 * channel, while results are read from the store, the action queue and the client's storage. The
 * steps share one client until the reset, so their order matters.
 */
import { walletReset } from 'app/core/store/walletEvents';
import { keyValueStore } from 'app/platform/keyValueStore';
import { ConnectMethod } from 'kits/dapp';
import { runSaga, stdChannel } from 'redux-saga';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { actionQueue } from '../actionQueue';
import { getWalletClient } from './client';
import { clientStorage } from './clientStorage';
import { establishWCConnection } from './establishWCConnection';
import { startWalletConnect } from './startWalletConnect';
import { openTestWallet, propose, waitFor } from './testing/openTestWallet';
import { walletConnectSaga } from './walletConnectSaga';

const sandbox = provideSandbox();

test('the client starts once the disk works, shows each proposal once, and is deleted with the wallet', async () => {
  const { store, openDapp, asked } = await openTestWallet(sandbox);
  const channel = stdChannel();
  const { dispatch, getState } = store;
  runSaga({ channel, dispatch, getState }, walletConnectSaga);
  const start = () => channel.put(startWalletConnect());
  const isUp = () => getState().walletConnect.isInitialized;

  const dapp = await openDapp();
  const { uri, answer } = await propose(dapp);
  const scan = () => establishWCConnection(uri, ConnectMethod.QR_CODE);
  const disk = jest.spyOn(keyValueStore, 'keys').mockRejectedValue(new Error('No disk'));
  start();
  await waitFor(() => disk.mock.calls.length > 0);
  await expect(scan()).rejects.toThrow("isn't available yet");
  expect(isUp()).toBe(false);

  disk.mockRestore();
  start();
  await waitFor(isUp);
  start();
  start();
  await scan();
  await asked();
  expect(getState().actionQueue.actions).toHaveLength(1);
  // All entries become one text, so the dApp's name is found under whichever key it is stored.
  const read = async () => JSON.stringify(await clientStorage.getEntries());
  expect(await read()).toContain('Falcon');
  actionQueue.rejectCurrent();
  await expect(answer).rejects.toMatchObject({ code: 5000 });
  expect(getState().actionQueue.actions).toEqual([]);

  const first = getWalletClient();
  channel.put(walletReset());
  // Put right after the reset, this start cancels the saga's run but not the deletion, which goes
  // on in the queue. The new client opens only after it. `isUp` is already false here, so the wait
  // below can't end on the old client.
  start();
  await waitFor(isUp);
  expect(getWalletClient()).not.toBe(first);
  expect(getWalletClient()?.core.pairing.getPairings()).toEqual([]);
  expect(await read()).not.toContain('Falcon');
  await getWalletClient()?.end();
});
