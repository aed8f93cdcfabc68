/*
 * Tests the notification handler through a store, with a simulated push service and a simulated
 * tray. Each test begins with one wallet and a started handler, feeds in messages or presses,
 * waits until they are handled, and then checks the tray, the opened links or the tracked events.
 * The tray's list is shared by the tests, so it is emptied before each one, while the store is
 * opened anew.
 */
import { trackingManager } from 'app/core/tracking/trackingManager';
import { links } from 'app/platform/links';
import { notifications } from 'app/platform/notifications';
import { simulatedTray } from 'app/platform/notifications/simulatedTray';
import { push } from 'app/platform/push';
import { simulatedPush } from 'app/platform/push/simulatedPush';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { addWallet } from 'app/wallets/state/walletSlice';
import { startNotificationsHandler, stopNotificationsHandler } from './notificationsSlice';

const ADDRESS = '0x70997970c51812dc3a010c7d01b50e0d17dc79c8';
const account = {
  index: 0,
  address: ADDRESS,
  type: 'seed_phrase',
  walletId: 'seed',
  hdPath: '',
  nickname: 'Savings',
} as const;

/**
 * Waits 20 ms of real time, so that promises and saga steps already under way can finish. Work
 * that takes longer would be missed by the checks after it.
 */
const settle = () => new Promise(resolve => setTimeout(resolve, 20));
const showTitles = () => simulatedTray.shown.map(({ title }) => title);

let store: Awaited<ReturnType<typeof openTestStore>>['store'];

// Otherwise, the tracking session would go on after the tests.
beforeAll(() => {
  trackingManager.enableTrack = false;
});
beforeEach(async () => {
  simulatedTray.shown = [];
  ({ store } = await openTestStore());
  const wallet = { id: 'seed', type: account.type, nickname: '', addresses: [ADDRESS] };
  store.dispatch(addWallet({ wallet, accounts: [account] }));
  // The wallet is added first, because a message can only switch to an account that the store
  // holds.
  store.dispatch(startNotificationsHandler());
  await settle();
});
afterEach(() => {
  // Without this, the listener of an old store would also show the messages of the next test in
  // the shared tray. A stopped store only keeps presses.
  store.dispatch(stopNotificationsHandler());
  jest.restoreAllMocks();
});

test('a message is shown in the open app, and a press on it opens its account', async () => {
  const open = jest.spyOn(links, 'open');
  const track = jest.spyOn(trackingManager, 'sendEvent');
  const data = { address: ADDRESS, fcm_options: { image: 'https://pictures.example/1.png' } };
  simulatedPush.deliver({ notification: { title: 'Received', body: '1 coin' }, data });
  // This message has data but nothing to show, so the tray must still hold just one entry.
  simulatedPush.deliver({ data });
  await settle();
  expect(simulatedTray.shown).toEqual([
    {
      id: expect.any(String),
      title: 'Received',
      body: '1 coin',
      data,
      imageUrl: 'https://pictures.example/1.png',
      channelId: 'kestrel-wallet-default',
    },
  ]);

  simulatedTray.press(simulatedTray.shown[0]?.id ?? '');
  await settle();
  // No account was current before, so it can only have been chosen by the press.
  expect(store.getState().auth.currentAccount).toEqual(account);
  expect(open.mock.calls).toEqual([['ravuvedazavar://portfolio']]);
  expect(track.mock.calls).toEqual([
    [
      'Click',
      'Notification',
      'on lock screen',
      { action_properties: { noti_id: undefined, cta_url: 'ravuvedazavar://portfolio' } },
    ],
  ]);
});

// The publication time counts seconds: 1700000000 is 2023-11-14T22:13:20 in UTC. With `soon` no
// date can be made; the details still open, but no event is expected.
test.each([
  [
    'an offer for an account',
    {
      topic: '[specialOffer]:fees',
      address: ADDRESS,
      announcement_id: '7',
      landing_page: 'https://offers.example',
      publish_time: '1700000000',
    },
    {
      account: ADDRESS,
      link: 'ravuvedazavar://notification_details/7',
      event: {
        noti_id: '7',
        cta_url: 'https://offers.example',
        publish_time: '2023-11-14T22:13:20.000Z',
      },
    },
  ],
  [
    'news, even if they name an account',
    { topic: 'garden', address: ADDRESS, announcement_id: '8' },
    { link: 'ravuvedazavar://notification_details/8', event: { noti_id: '8', cta_url: '' } },
  ],
  ['news without an ID', { topic: 'garden' }, { event: { noti_id: '', cta_url: '' } }],
  [
    'a balance of an account that the wallet no longer has',
    { address: '0xa' },
    { link: 'ravuvedazavar://portfolio', event: { cta_url: 'ravuvedazavar://portfolio' } },
  ],
  ['an unknown message', { badge: '1' }, { event: { cta_url: '' } }],
  [
    'news with an invalid publication time',
    { topic: 'garden', announcement_id: '9', publish_time: 'soon' },
    { link: 'ravuvedazavar://notification_details/9' },
  ],
])(
  'a message opened from the background opens the right screen: %s',
  async (_what, data, expected) => {
    const open = jest.spyOn(links, 'open');
    const track = jest.spyOn(trackingManager, 'sendEvent');
    simulatedPush.open({ messageId: 'message', data });
    await settle();
    // `toEqual` treats a missing key like an undefined value. A case without `account`, `link` or
    // `event` therefore expects that no account was chosen, no link opened or no event tracked.
    expect({
      account: store.getState().auth.currentAccount?.address,
      link: open.mock.calls[0]?.[0],
      event: track.mock.calls[0]?.[3]?.action_properties,
    }).toEqual(expected);
  },
);

test('between a stop and the next start, no message is shown, and a pressed one waits', async () => {
  const open = jest.spyOn(links, 'open');
  const send = (title: string) => simulatedPush.deliver({ notification: { title } });
  store.dispatch(stopNotificationsHandler());
  send('While locked');
  simulatedPush.open({ data: { address: ADDRESS } });
  await settle();
  expect(open).not.toHaveBeenCalled();
  // The second start replaces the first. Two listeners would show each message twice.
  store.dispatch(startNotificationsHandler());
  store.dispatch(startNotificationsHandler());
  await settle();
  send('After the unlock');
  await settle();
  // The message sent while locked was dropped, not queued for the next start.
  expect(showTitles()).toEqual(['After the unlock']);
  // The first start clears the kept press before following it, so the second start finds none and
  // the link opens once.
  expect(open.mock.calls).toEqual([['ravuvedazavar://portfolio']]);
});

test('a start works after one that failed', async () => {
  // The first start in the loop cancels the listener from the set-up and then fails to subscribe,
  // so `Missed` reaches no listener. The saga catches the error and stays alive for the second
  // start.
  jest.spyOn(push, 'onMessage').mockImplementationOnce(() => {
    throw new Error('No push service');
  });
  for (const title of ['Missed', 'Shown']) {
    store.dispatch(startNotificationsHandler());
    await settle();
    simulatedPush.deliver({ notification: { title } });
    await settle();
  }
  expect(showTitles()).toEqual(['Shown']);
});

test('shows one message at a time, and goes on after one that fails', async () => {
  // The first display takes 20 ms and then fails. Messages 2 and 3 wait in the channel meanwhile.
  jest.spyOn(notifications, 'display').mockImplementationOnce(async () => {
    await settle();
    throw new Error('The tray is full');
  });
  for (const title of ['1', '2', '3']) simulatedPush.deliver({ notification: { title } });
  expect(showTitles()).toEqual([]);
  // The first wait covers the failing display, the second one the two messages after it.
  await settle();
  await settle();
  expect(showTitles()).toEqual(['2', '3']);
});
