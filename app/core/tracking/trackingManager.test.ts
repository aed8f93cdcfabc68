import { keyValueStore } from 'app/platform/keyValueStore';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { WalletType } from 'kits/wallet';
import { ALICE } from '../../../sandbox/chains/worldMap.ts';
import { type AppSandbox, startSandboxForApp } from '../../../sandbox/startSandboxForApp.ts';
import {
  type EventProperties,
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from './trackingManager';

const { Click } = TrackingActionType;
const { Settings } = TrackingCategory;

let sandbox: AppSandbox;

beforeAll(async () => {
  sandbox = await startSandboxForApp();
});
afterAll(() => sandbox.stop());

/** Waits for an event with this name, and returns its data. */
async function arrival(name: string) {
  for (;;) {
    const found = (await sandbox.events()).findLast(({ data }) => data.event === name);
    if (found) return found.data;
    await new Promise(resolve => setTimeout(resolve, 20));
  }
}

test('a launch starts a new session for the same user, and each event names the one before it', async () => {
  const { store } = await openTestStore();
  const account = {
    walletId: 'w',
    type: WalletType.SEED_PHRASE,
    index: 0,
    hdPath: '',
    nickname: '',
  };
  store.dispatch(setCurrentAccount({ ...account, address: ALICE.toLowerCase() }));
  await keyValueStore.set('tracking_config_key', '{"userId":"me","sessionId":"last","apiKey":""}');
  await keyValueStore.set('tracking_data_key', '{ half a rec');
  const mark = await sandbox.mark();
  const common = { screen_type: 'Mobile', kestrel_address: ALICE, os: expect.any(String) };

  trackingManager.sendEvent(Click, Settings, 'Auto Lock', {
    action_properties: { minutes: 5, os: 'mine' },
  });
  // The event was sent before this change, so it belongs to the old account.
  store.dispatch(setCurrentAccount(null));

  const event = await arrival('click_settings_auto-lock');
  expect(event).toMatchObject({
    action: 'click_settings_auto-lock',
    action_properties: { ...common, minutes: 5 },
    user_id: 'me',
    session_id: expect.stringMatching(
      /^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/,
    ),
    timestamp: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/),
    device_id: expect.any(String),
  });
  expect(event).not.toHaveProperty('ref');
  expect(await arrival('identify')).toMatchObject({
    user_properties: common,
    session_id: event.session_id,
  });
  const [request] = await sandbox.requestsSince(mark);
  expect(request?.headers.authorization).toBe(`Basic ${btoa('sandbox:')}`);

  trackingManager.sendView('');
  trackingManager.sendView('Settings');
  expect(await arrival('Settings')).toMatchObject({
    screen: 'Settings',
    screen_properties: { ...common, kestrel_address: '' },
    ref: 'click_settings_auto-lock',
  });
});

test('an unlock after a lock starts exactly one new session', async () => {
  const before = await arrival('Settings');
  trackingManager.startSession();
  trackingManager.sendView('Same');
  trackingManager.stopSession();
  trackingManager.startSession();
  trackingManager.sendView('First');
  trackingManager.startSession();
  trackingManager.sendView('Second');
  const [same, first, second] = await Promise.all(['Same', 'First', 'Second'].map(arrival));
  expect(same?.session_id).toBe(before.session_id);
  expect(first?.session_id).not.toBe(before.session_id);
  expect(second?.session_id).toBe(first?.session_id);
});

test('nothing is sent while tracking is off, and the types refuse properties that are named like secrets', async () => {
  const mark = await sandbox.mark();
  trackingManager.enableTrack = false;
  trackingManager.sendView('Home');
  // @ts-expect-error: the compiler refuses it.
  const properties: EventProperties = { action_properties: { pin: '000000' } };
  trackingManager.sendEvent(Click, Settings, 'Change PIN', properties);
  trackingManager.enableTrack = true;
  trackingManager.sendView('Back');
  await arrival('Back');
  const bodies = (await sandbox.requestsSince(mark)).map(({ body }) => body).join();
  expect(bodies).not.toMatch(/Home|000000/);
});
