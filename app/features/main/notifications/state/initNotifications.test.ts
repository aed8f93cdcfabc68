/*
 * Runs the start of notifications against a sandbox server, with a simulated push service and
 * tray, and checks the requests sent, the resulting state and the links opened. The wallets are
 * created once for the whole run, while each test opens its own store. The sandbox and the
 * simulated services outlive a test, so topics and permission are set anew before each one, and
 * `listen` looks just at requests made after its own mark.
 */
import { setIsUnlocked } from 'app/core/app/appSlice';
import { trackingManager } from 'app/core/tracking/trackingManager';
import { device } from 'app/platform/device';
import { links } from 'app/platform/links';
import { notifications } from 'app/platform/notifications';
import { simulatedTray } from 'app/platform/notifications/simulatedTray';
import { push } from 'app/platform/push';
import { simulatedPush } from 'app/platform/push/simulatedPush';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { addWallet, removeWallet } from 'app/wallets/state/walletSlice';
import { walletModule } from 'app/wallets/walletModule';
import { WalletType } from 'kits/wallet/WalletType';
import { provideSandbox } from '../../../../../sandbox/startSandboxForApp.ts';
import { initNotifications } from './initNotifications';
import { resetDevice, updateNotificationForAddresses } from './servedDevice';

const KEY = '0x59c6995e998f97a5a0044966f0945389dc9e86dae88c7a8412f4603b6b78690d';
const OWN = '0x70997970c51812dc3a010c7d01b50e0d17dc79c8';
const WATCHED = '0x90f79bf6eb2c4f870365e785982e1f101e93b906';
const PATH = `/manager/wallet-manager/v2/private/devices`;
const id = device.getUniqueId();
const token = `browser-${id}`;

/**
 * The wallet ID equals the type. The tests below rely on this when they build a wallet for an
 * account or remove one.
 */
const toAccount = (address: string, type: WalletType) =>
  ({ index: 0, address, type, walletId: type, hdPath: '', nickname: '' }) as const;
const own = toAccount(OWN, WalletType.PRIVATE_KEY);

const sandbox = provideSandbox();

beforeAll(async () => {
  // Otherwise, the tracking session would go on after the tests.
  trackingManager.enableTrack = false;
  await walletModule.unlock('123456');
  await walletModule.addPrivateKeyWallet(KEY);
  await walletModule.addAddressWallet(WATCHED);
});
beforeEach(() => {
  simulatedPush.topics.clear();
  simulatedTray.setPermission('granted');
});
afterEach(() => jest.restoreAllMocks());

/**
 * A store in the state after an unlock. The current account matters too: its address is the one
 * expected in the registration.
 */
async function openUnlocked() {
  const { store } = await openTestStore();
  store.dispatch(setCurrentAccount(own));
  store.dispatch(setIsUnlocked(true));
  return store;
}

/** The requests that the server gets during `run`, and after it until there are at least `least`. */
async function listen(run: () => Promise<unknown>, least = 0) {
  // Requests of earlier tests are still in the sandbox's log, and the mark separates them from the
  // new ones.
  const mark = await sandbox.mark();
  await run();
  // Some requests are still under way when `run` resolves, so this polls until they arrive. It has
  // no limit of its own: if too few come, the test ends by Jest's timeout.
  while ((await sandbox.requestsSince(mark)).length < least);
  // An unexpected further request would arrive right after.
  await new Promise(resolve => setTimeout(resolve, 200));
  return (await sandbox.requestsSince(mark)).map(({ method, url, body }) => [
    `${method} ${url.replace(PATH, '')}`,
    body ? JSON.parse(body) : undefined,
  ]);
}

test('the first unlock registers the device and subscribes to news, later ones only register', async () => {
  const store = await openUnlocked();
  const subscribe = jest.spyOn(push, 'subscribeToTopic');
  const registration = {
    id,
    platform: 'browser',
    application: 'kestrel-wallet',
    vendor: 'Browser',
    model: 'Browser',
    friendly_name: 'Browser',
    address: OWN,
    push_token: token,
    push_provider: 'fcm',
    version: '1.0.0',
    ignore_existing: false,
  };
  const owner = { token, addresses: [OWN], push_provider: 'fcm' };
  const unlock = () => store.dispatch(initNotifications());

  // The order counts as well: first the registration, then the push token, then the addresses.
  expect(await listen(unlock, 3)).toEqual([
    ['POST /registration', registration],
    [`PUT /${id}/push-token`, owner],
    [`PUT /${id}/addresses`, { addresses: [OWN] }],
  ]);
  expect(store.getState().notifications).toEqual({
    subscribedTopics: ['brindleNews'],
    registered: true,
  });
  // The first start set `registered`, so the second one reports that this install is already
  // known. Just the first request is compared, since the flag is in that one.
  expect((await listen(unlock))[0]).toEqual([
    'POST /registration',
    { ...registration, ignore_existing: true },
  ]);
  // Two starts but one subscription: the topic was already in `subscribedTopics` the second time.
  expect(subscribe).toHaveBeenCalledTimes(1);

  // `resetDevice` doesn't wait for this request.
  const reset = await listen(() => store.dispatch(resetDevice()).unwrap(), 1);
  expect(reset).toEqual([[`PUT /${id}/reset`, undefined]]);
  // The push service itself must have dropped the topic, not just the list in the store.
  expect(simulatedPush.topics).toEqual(new Set());
  expect(store.getState().notifications).toEqual({ subscribedTopics: [], registered: false });
});

test('if unsubscribing fails, the topic stays in the list and the device stays registered', async () => {
  const store = await openUnlocked();
  await store.dispatch(initNotifications());
  // Stands for a device that is offline. `restoreAllMocks` puts the real method back after the
  // test.
  jest.spyOn(push, 'unsubscribeFromTopic').mockRejectedValue(new Error('Offline'));
  await expect(store.dispatch(resetDevice()).unwrap()).rejects.toThrow('Offline');
  // The state must still tell the truth after the failure: the push service goes on sending news,
  // so the topic has to remain listed for a later attempt.
  expect(store.getState().notifications).toEqual({
    subscribedTopics: ['brindleNews'],
    registered: true,
  });
});

// The first column is both the test's title and the exact value of the rejection. `unwrap` throws
// that value itself, which is why `toBe` can compare strings.
test.each([
  ['permission denied', () => simulatedTray.setPermission('denied')],
  [
    'Failed to initNotifications',
    () => jest.spyOn(push, 'getToken').mockRejectedValue(new Error('No push service')),
  ],
])(
  'sends nothing to the server if messages cannot be shown or received: %s',
  async (reason, fail) => {
    const store = await openUnlocked();
    fail();
    // The expected rejection is checked inside `listen`, so that requests sent shortly after the
    // failure would be noticed too.
    const requests = await listen(async () => {
      await expect(store.dispatch(initNotifications()).unwrap()).rejects.toBe(reason);
    });
    expect(requests).toEqual([]);
    expect(store.getState().notifications.registered).toBe(false);
  },
);

test('a server that never responds blocks neither the pressed message nor the news topic', async () => {
  const store = await openUnlocked();
  const open = jest.spyOn(links, 'open');
  simulatedPush.launchWith({ data: { topic: 'news', announcement_id: '7' } });
  // A promise that never settles, unlike a refused connection, which would fail at once.
  jest.spyOn(globalThis, 'fetch').mockReturnValue(new Promise(() => undefined));
  // Installed after the store is open, so that just the start itself runs on the simulated clock.
  jest.useFakeTimers();
  const start = store.dispatch(initNotifications());
  // Advancing by 0 lets pending promises continue without any time passing. The link must be open
  // by then, so it can't have waited for the server.
  await jest.advanceTimersByTimeAsync(0);
  expect(open.mock.calls).toEqual([['ravuvedazavar://notification_details/7']]);
  // Ten simulated seconds have to be enough for the start to stop waiting. It must then succeed
  // and count as registered, although no response came.
  await jest.advanceTimersByTimeAsync(10_000);
  jest.useRealTimers();
  await start.unwrap();
  expect(store.getState().notifications.registered).toBe(true);
});

test('a change of accounts replaces the list of addresses and never rejects', async () => {
  const { store } = await openTestStore();
  const watched = toAccount(WATCHED, WalletType.ADDRESS);
  const tell = () => store.dispatch(updateNotificationForAddresses()).unwrap();
  const add = (account: typeof own | typeof watched) => {
    const wallet = { id: account.type, type: account.type, nickname: '', addresses: [] };
    store.dispatch(addWallet({ wallet, accounts: [account] }));
  };
  // With just a watched account the list is empty, but it is still sent, because the request
  // replaces what the server had.
  add(watched);
  expect(await listen(tell)).toEqual([[`PUT /${id}/addresses`, { addresses: [] }]]);
  add(own);
  expect(await listen(tell)).toEqual([[`PUT /${id}/addresses`, { addresses: [OWN] }]]);
  // The server now drops the request. `tell` unwraps the result, so a rejection would fail the
  // test at the next line.
  await sandbox.addFault(PATH, { drop: 'request' });
  await tell();
  // The sandbox is shared, and the fault would otherwise break the tests that follow.
  await sandbox.clearFaults();
});

test('removing a wallet updates the server, even if its account is still watched', async () => {
  const { store } = await openTestStore();
  // A wallet that only watches the same address. It remains after the removal, and must not keep
  // the address in the list.
  const watching = { id: 'watching', type: WalletType.ADDRESS, nickname: '', addresses: [OWN] };
  store.dispatch(addWallet({ wallet: watching, accounts: [own] }));
  // Nothing here asks for an update: dispatching the removal has to cause the request by itself.
  const remove = async () =>
    store.dispatch(removeWallet({ walletId: own.walletId, accounts: [OWN] }));
  const requests = await listen(remove, 1);
  expect(requests).toEqual([[`PUT /${id}/addresses`, { addresses: [] }]]);
});

test('the message that started the app opens its screen once, however often the app is unlocked', async () => {
  const store = await openUnlocked();
  const open = jest.spyOn(links, 'open');
  // Both sources hold a message, and the expected link belongs to the one from the push service.
  simulatedTray.launchWith({ id: '1', data: { topic: 'news', announcement_id: 'shown' } });
  // The slashes and dots check the encoding: unencoded, the ID would point to another path.
  simulatedPush.launchWith({ data: { topic: 'news', announcement_id: 'sent/../7' } });

  store.dispatch(setIsUnlocked(false));
  // While the app is locked nothing may open, and the message must be kept for the start after the
  // unlock.
  await store.dispatch(initNotifications());
  expect(open).not.toHaveBeenCalled();

  store.dispatch(setIsUnlocked(true));
  // Two starts at the same time and a third one later must share a single opening, so the message
  // has to be used up before the second start can read it.
  await Promise.all([store.dispatch(initNotifications()), store.dispatch(initNotifications())]);
  await store.dispatch(initNotifications());
  expect(open.mock.calls).toEqual([['ravuvedazavar://notification_details/sent%2F..%2F7']]);
});

test('the Android channel is created once, and again only if it shows badges', async () => {
  const store = await openUnlocked();
  const create = jest.spyOn(notifications, 'createChannel');
  const channel = { id: 'kestrel-wallet-default', name: 'Default Channel', hasBadge: false };
  await store.dispatch(initNotifications());
  // The tests run as a browser, where no channel is needed.
  expect(create).not.toHaveBeenCalled();

  // `restoreAllMocks` also undoes this replacement, so later tests are not on Android.
  jest.replaceProperty(device, 'isAndroid', true);
  await store.dispatch(initNotifications());
  await store.dispatch(initNotifications());
  // One call for two starts: the second finds a channel that already fits.
  expect(create.mock.calls).toEqual([[channel]]);

  // Puts a channel with badges in place of the right one. The next start must notice the
  // difference and restore `hasBadge: false`.
  await notifications.createChannel({ ...channel, hasBadge: true });
  await store.dispatch(initNotifications());
  expect(await notifications.getChannel(channel.id)).toEqual(channel);
});
