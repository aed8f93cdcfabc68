/*
 * Runs the app's start against a sandbox server and checks the resulting state. The start works in
 * the background, so tests that dispatch `bootstrap` wait for the state to change. The last two
 * call `checkAppLockStatus` directly, since they need only that step. `walletModule` and the PIN
 * store live outside the Redux store, so the wallet tests clear the module and set the PIN
 * themselves.
 */
import { waitFor } from '@testing-library/react-native';
import { DEFAULT_KESTREL_CHAIN_CONFIG } from 'app/chains/defaultChainConfigs';
import { getProvider } from 'app/chains/providers/getProvider';
import { addChainConfig } from 'app/chains/state/chainConfigsSlice';
import { setIsUnlocked } from 'app/core/app/appSlice';
import { appState } from 'app/platform/appState';
import { credentials } from 'app/platform/credentials';
import { DeviceMemory, openTestStore } from 'app/shell/store/testing/openTestStore';
import { startEstimateGas, stopEstimateGas } from 'app/transactions/fees/gasEstimationSlice';
import { walletStore } from 'app/wallets/secrets/BaseKeychainStore';
import { noAuthenStore } from 'app/wallets/secrets/pinStores';
import { signerManager } from 'app/wallets/signerManager';
import { setAppLockEnabled } from 'app/wallets/state/authSlice';
import { createWatchOnlyWallet } from 'app/wallets/state/createFirstWallet';
import { walletModule } from 'app/wallets/walletModule';
import { ALICE, CHAIN_PLANS } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { bootstrap } from './appStart';
import { checkAppLockStatus } from './checkAppLockStatus';

const sandbox = provideSandbox();

test('stores the responses of the server, and sends each request only once', async () => {
  await sandbox.changeSettings({ flags: { disable_home_banner: true } });
  const { store } = await openTestStore();
  const mark = await sandbox.mark();
  // Dispatched twice, as by a navigation root that becomes ready again. The second action must not
  // start anything.
  store.dispatch(bootstrap());
  store.dispatch(bootstrap());
  await waitFor(() =>
    expect(store.getState()).toMatchObject({
      app: {
        isReady: true,
        common: { coinbase_pay_enabled: true },
        decodedConfig: { disable_home_banner: true, hide_all_spotlight: false },
        restrictedDApps: ['drainer.example', 'fake-airdrop.example', 'forbidden.localhost'],
      },
      chainConfigs: { chainConfigs: { entities: { 2020: { defaultEnabled: true } } } },
      configurations: { chains: { ids: CHAIN_PLANS.map(({ id }) => id) } },
      externalAuthConfig: { twitter: {}, discord: {} },
      usdQuotes: { entities: { eur: { rate: 0.92 } } },
    }),
  );
  const urls = (await sandbox.requestsSince(mark)).map(({ url }) => url);
  // A repeated URL makes the set smaller than the list: three requests to two URLs give a size of
  // 2 against a length of 3.
  expect(urls).toHaveLength(new Set(urls).size);
});

test('starts without the server, and a custom network still returns a balance', async () => {
  // The two faults differ: one loses the request, the other answers with an error status. Neither
  // may keep `isReady` from becoming true.
  await sandbox.addFault('/manager', { drop: 'request' });
  await sandbox.addFault('/rates', { status: 503 });
  const rpcUrl = 'http://localhost:8082/chains/1/rpc?key=my_key';
  const mine = { ...DEFAULT_KESTREL_CHAIN_CONFIG, chainId: 4711, rpcUrl, isCustom: true };
  // The spy still calls the real method. It records the listeners, so that the test can later call
  // them as if the app had come to the foreground.
  const listen = jest.spyOn(appState, 'subscribe');
  const { store } = await openTestStore(
    new DeviceMemory({
      'persist:root': {
        chainConfigs: {
          chainConfigs: {
            ids: ['2020', rpcUrl],
            entities: { 2020: DEFAULT_KESTREL_CHAIN_CONFIG, [rpcUrl]: mine },
          },
          currentConfigId: '2020',
          activeChainConfigIds: ['2020'],
        },
        _persist: { version: 2, rehydrated: true },
      },
    }),
  );
  store.dispatch(bootstrap());
  await waitFor(() => expect(store.getState().app.isReady).toBe(true));
  // The custom network 4711 has the URL of the sandbox's chain 1, so its provider must return the
  // balance that chain 1 gives.
  const balance = BigInt(String(await sandbox.rpc(1, 'eth_getBalance', ALICE, 'latest')));
  await waitFor(async () =>
    expect(await getProvider({ chainId: 4711 }).getBalance(ALICE)).toBe(balance),
  );
  // Still empty, which shows that the start didn't depend on the server's settings.
  expect(store.getState().app.common.fiat_providers).toEqual([]);

  await sandbox.clearFaults();
  await waitFor(() => {
    // Sent again on each try of `waitFor`: a loader is restarted only once its failure has been
    // noted, and a single signal could come before that.
    for (const [tell] of listen.mock.calls) tell('active');
    expect(store.getState()).toMatchObject({
      app: { common: { coinbase_pay_enabled: true } },
      configurations: { chains: { ids: CHAIN_PLANS.map(({ id }) => id) } },
      usdQuotes: { entities: { eur: { rate: 0.92 } } },
    });
  });
});

test('the workflows start after the first screen, and receive the actions from before', async () => {
  const { store } = await openTestStore(undefined, { hasWorkflows: false });
  // Dispatched before the workflows run. Fee data for 2020 can appear only if this action is kept
  // and passed on to them later.
  store.dispatch(startEstimateGas(2020));
  store.dispatch(bootstrap());
  await waitFor(() => expect(store.getState().gasEstimation.feeData).toHaveProperty('2020'));
  store.dispatch(stopEstimateGas(2020));
});

test('the signers get the URL for transactions without a fee of a network that was just added', async () => {
  const { store } = await openTestStore();
  const mine = { ...DEFAULT_KESTREL_CHAIN_CONFIG, rpcUrl: 'https://mine.example', isCustom: true };
  store.dispatch(addChainConfig({ ...mine, chainId: 4711 }));
  // `mine` is a spread of the default config and keeps its `freeGasRpcUrl`, so 2020 and 4711 must
  // both map to the same URL although their `rpcUrl` differs.
  const { freeGasRpcUrl } = DEFAULT_KESTREL_CHAIN_CONFIG;
  await waitFor(() =>
    expect(signerManager.configs).toMatchObject({
      freeGasUrls: { 2020: freeGasRpcUrl, 4711: freeGasRpcUrl },
    }),
  );
});

// The wallet is created with the PIN 735124. If the same PIN is stored, the wallet opens and the
// lock stays off. With 000000 it stays closed and the lock is turned on, so `appLockEnabled` is
// the opposite of `isOpen`.
test.each([
  ['unlocked', '735124', true],
  ['locked if the stored PIN is wrong', '000000', false],
])('with the app lock off, the wallet starts %s', async (_what, pin, isOpen) => {
  const first = await openTestStore();
  await walletModule.clear();
  await first.store.dispatch(createWatchOnlyWallet({ pincode: '735124', address: ALICE }));
  first.store.dispatch(setAppLockEnabled(false));
  // The second store is opened from this device's memory, so the disabled lock must be saved
  // first.
  await first.save();
  await noAuthenStore.set(pin);
  // The module outlives the first store and would otherwise still be unlocked at the second start.
  walletModule.lock();

  const { store } = await openTestStore(first.device);
  store.dispatch(bootstrap());
  await waitFor(() => expect(store.getState().app.isReady).toBe(true));
  expect(store.getState().app.isUnlocked).toBe(isOpen);
  expect(store.getState().auth.appLockEnabled).toBe(!isOpen);
});

test('turns the app lock on if the deletion of the wallets was interrupted', async () => {
  const { store } = await openTestStore();
  await walletModule.clear();
  await store.dispatch(createWatchOnlyWallet({ pincode: '735124', address: ALICE }));
  store.dispatch(setAppLockEnabled(false));
  // If this were true, the check would return before it looks for wallets.
  store.dispatch(setIsUnlocked(false));
  await noAuthenStore.set('735124');
  // Leaves the PIN and the disabled lock in place without any wallets, as an interrupted deletion
  // does.
  await walletStore.clearAll();
  walletModule.lock();
  await checkAppLockStatus();
  expect(store.getState().auth.appLockEnabled).toBe(true);
});

test('a wallet that starts while the phone is locked opens once the app is active', async () => {
  const { store } = await openTestStore();
  await walletModule.clear();
  await store.dispatch(createWatchOnlyWallet({ pincode: '735124', address: ALICE }));
  store.dispatch(setAppLockEnabled(false));
  store.dispatch(setIsUnlocked(false));
  walletModule.lock();
  await noAuthenStore.set('735124');
  const listen = jest.spyOn(appState, 'subscribe');
  // Only one read fails. The check then logs the error and subscribes to the app's state, and the
  // next read works again.
  jest.spyOn(credentials, 'get').mockRejectedValueOnce(new Error('The phone is locked'));
  await checkAppLockStatus();
  expect(walletModule.isLocked).toBe(true);

  for (const [tell] of listen.mock.calls) tell('active');
  await waitFor(() => expect(store.getState().app.isUnlocked).toBe(true));
  // A failed read must not count as a wrong PIN, which would have turned the lock on.
  expect(store.getState().auth.appLockEnabled).toBe(false);
});
