/*
 * Checks how requests from web pages are served: actions and data lookups run against a test
 * store, screen requests against the lists of allowed names and a spied navigation. Tests that
 * need an account call `openWallet`, which makes 0xa current, and some then switch to 0xb to show
 * that data is kept per address. A calendar request stays pending until its alert is answered, so
 * those tests start it, read the alert, answer it and only then await the result.
 */
import { navigationRef } from 'app/core/navigation/rootNavigate';
import { accountsForgotten } from 'app/core/store/walletEvents';
import { openAlerts, pressAlertButton } from 'app/platform/alert/openAlerts';
import { calendar } from 'app/platform/calendar';
import { share } from 'app/platform/share';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { CustomDataType, ExecutableActionType } from 'kits/dapp';
import { execCustomAction, getCustomData } from './customActions';
import { openCustomScreen } from './openCustomScreen';

const {
  MOBILE_ADD_BOOKMARK,
  MOBILE_REMOVE_BOOKMARK,
  MOBILE_SET_SKIP_PRODUCT_DETAILS,
  MOBILE_SHARE,
  SEND_TRACKING_EVENT,
} = ExecutableActionType;
const { MOBILE_BOOKMARK, MOBILE_SKIP_PRODUCT_DETAILS } = CustomDataType;

async function openWallet() {
  const { store } = await openTestStore();
  // The cast lets a few fields stand for a whole account; between the accounts of these tests only
  // the address differs.
  const be = (address: string) =>
    store.dispatch(setCurrentAccount({ address, walletId: '1', nickname: '' } as never));
  be('0xa');
  return { be, forget: (address: string) => store.dispatch(accountsForgotten([address])) };
}

test('a page adds a bookmark for the current account, finds it and removes it', async () => {
  const { be } = await openWallet();
  const site = {
    id: 'https://www.quest.example/7/',
    url: 'https://quest.example/7',
    title: 'Seven',
  };
  expect(await execCustomAction({ type: MOBILE_ADD_BOOKMARK, params: site })).toBe(true);
  const find = () => getCustomData({ type: MOBILE_BOOKMARK, params: { id: site.url } });
  expect(await find()).toMatchObject({ name: 'Seven', source: 'discovery' });
  // Bookmarks are filed under the address of the current account, so 0xb must not see the one that
  // 0xa added.
  be('0xb');
  expect(await find()).toBeUndefined();
  be('0xa');
  await execCustomAction({ type: MOBILE_REMOVE_BOOKMARK, params: { id: site.url } });
  expect(await find()).toBeUndefined();
});

test("each account chooses for itself whether it skips a product's details", async () => {
  const { be, forget } = await openWallet();
  await execCustomAction({
    type: MOBILE_SET_SKIP_PRODUCT_DETAILS,
    params: { id: 'garden', skip: true },
  });
  const isSkipped = () =>
    getCustomData({ type: MOBILE_SKIP_PRODUCT_DETAILS, params: { id: 'garden' } });
  expect(await isSkipped()).toBe(true);
  be('0xb');
  expect(await isSkipped()).toBe(false);
  be('0xa');
  // Forgetting an account has to erase its choice too; the lookup then falls back to `false`.
  forget('0xa');
  expect(await isSkipped()).toBe(false);
});

test('incomplete and unknown requests are refused without an error', async () => {
  await openWallet();
  const send = jest.spyOn(share, 'sendText');
  // Each payload fails at another point: `undefined` is no object, `constructor` is only an
  // inherited key of the handler table, the share has no URL, the tracking event has no type, and
  // the first calendar event has no start. Read as milliseconds, 1.8e15 lies tens of thousands of
  // years ahead.
  for (const payload of [
    undefined,
    { type: 'constructor', params: {} },
    { type: MOBILE_SHARE, params: {} },
    { type: SEND_TRACKING_EVENT, params: { category: 'a', content: 'b' } },
    { type: ExecutableActionType.MOBILE_ADD_EVENT_CALENDAR, params: {} },
    // Microseconds.
    { type: ExecutableActionType.MOBILE_ADD_EVENT_CALENDAR, params: { startDate: 1.8e15 } },
  ]) {
    expect(await execCustomAction(payload)).toBe(false);
    expect(await getCustomData(payload)).toBeUndefined();
  }
  expect(send).not.toHaveBeenCalled();
});

test('an event is added once the user agrees, with alarms in any of their formats', async () => {
  await openWallet();
  const add = jest.spyOn(calendar, 'add').mockResolvedValue();
  // The start is 9:00 local time. The alarm -30 loses its sign and becomes 30, 15 stays, and the
  // moment 8:55 becomes 5 minutes before the start.
  const params = {
    title: 'Check-in',
    startDate: new Date(2027, 0, 1, 9).toISOString(),
    alarms: [{ date: -30 }, { date: 15 }, { date: new Date(2027, 0, 1, 8, 55).toISOString() }],
  };
  const ask = (answer: string) => {
    // Not awaited here, because the promise settles only after the button press below. The alert
    // must therefore be open as soon as the call returns.
    const done = execCustomAction({
      type: ExecutableActionType.MOBILE_ADD_EVENT_CALENDAR,
      params,
    });
    expect(openAlerts.at(-1)?.message).toContain('Check-in\nJan 01, 2027');
    pressAlertButton(answer);
    return done;
  };
  expect(await ask('Cancel')).toBe(false);
  expect(add).not.toHaveBeenCalled();
  expect(await ask('Add')).toBe(true);
  expect(add).toHaveBeenCalledWith(
    expect.objectContaining({ title: 'Check-in', alarms: [30, 15, 5] }),
  );
});

test('a calendar prompt that is dismissed resolves with `false`', async () => {
  const done = execCustomAction({
    type: ExecutableActionType.MOBILE_ADD_EVENT_CALENDAR,
    params: { title: 'Check-in', startDate: '2027-01-01', allDay: true },
  });
  const question = openAlerts.pop();
  // The day that the page wrote, in every time zone.
  expect(question?.message).toBe('Check-in\nJan 01, 2027');
  // No button is pressed, so this callback alone has to settle the promise; otherwise the next
  // line would wait forever.
  question?.onDismiss?.();
  expect(await done).toBe(false);
});

test('a page opens no screen that holds secrets or changes wallets', () => {
  // `toString` stands for names that any plain object inherits and that a careless lookup would
  // find.
  for (const name of ['RecoveryPhrase', 'PrivateKey', 'DeleteAccount', 'ImportSeed', 'toString']) {
    expect(openCustomScreen({ type: 'mobile_screen', name })).toBe(false);
  }
  expect(openCustomScreen({ type: 'mobile_screen', name: 'Settings' })).toBe(true);
  // Another request type opens nothing, whatever its name says, and counts as handled.
  expect(openCustomScreen({ type: 'other', name: 'PrivateKey' })).toBe(true);
});

test('invalid parameters from a page are replaced before its screen opens', () => {
  jest.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  const dispatch = jest.spyOn(navigationRef, 'dispatch').mockReturnValue();
  // `undefined` and 5 are replaced as a whole by an empty `sigId`. The object is kept, but its
  // `title` becomes `undefined` and its `sigId` an empty text.
  for (const params of [undefined, 5, { title: {}, sigId: [] }]) {
    openCustomScreen({ type: 'mobile_screen', name: 'NFTDetails', params });
    const opened = { screen: 'NFTDetails', params: { sigId: '' } };
    expect(dispatch.mock.lastCall).toMatchObject([{ payload: { params: opened } }]);
  }
});
