/*
 * Runs the cleanup three times on one store: with a failing disk, with a working one, and after it
 * has succeeded. The version in the store decides whether a run does anything, so the test checks
 * it along with the sessions that are left.
 */
import { keyValueStore } from 'app/platform/keyValueStore';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { ConnectMethod, SessionType } from 'kits/dapp';
import { ALICE } from '../../../sandbox/chains/worldMap.ts';
import { sessionsManager } from '../sessionsManager';
import { cleanUpWalletconnect } from './cleanUpWalletconnect';

test('WalletConnect sessions of older versions are deleted once, and sessions of pages stay', async () => {
  const { store } = await openTestStore();
  const add = (id: string, type: SessionType) =>
    sessionsManager.addSession({
      ...{ id, type, accounts: [ALICE], chainIds: [2020], connectMethod: ConnectMethod.QR_CODE },
      metadata: { name: 'Falcon', origin: 'https://falcon.example', icons: [] },
    });
  const list = () => sessionsManager.getAllSessions().map(({ id }) => id);
  await add('page', SessionType.INJECTED);
  await add('old', SessionType.WALLET_CONNECT);

  // The deletion rejects, so the cleanup logs the error and never reaches the step that raises the
  // version. It stays 0, which lets the next run try again.
  const disk = jest.spyOn(keyValueStore, 'set').mockRejectedValue(new Error('No disk'));
  await cleanUpWalletconnect();
  expect(store.getState().walletConnect.localVersion).toBe(0);
  disk.mockRestore();
  // The deletion wasn't stored, so the session is back at the next launch.
  await add('old', SessionType.WALLET_CONNECT);
  await cleanUpWalletconnect();
  expect(list()).toEqual(['page']);
  expect(store.getState().walletConnect.localVersion).toBe(1);

  // The version is 1 by now, so the cleanup returns early and this session survives.
  await add('new', SessionType.WALLET_CONNECT);
  await cleanUpWalletconnect();
  expect(list()).toEqual(['page', 'new']);
});
