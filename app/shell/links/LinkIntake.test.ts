/*
 * Feeds link texts to a real LinkIntake on top of a test store, while the pairing call and the
 * opening of the wallet client are mocked. Results show in three places: the `opened` array for
 * links to screens, the two store flags that `getWork` reads, and the calls of `pair`. Navigation
 * is never mounted, so `followLink` returns early and the unlock flag alone decides whether a link
 * may be followed. Time is faked, so each test moves the clock itself to let promises and time
 * limits run.
 */
import { actionQueue } from 'app/connections/actionQueue';
import { sessionsManager } from 'app/connections/sessionsManager';
import { answers } from 'app/connections/walletConnect/answers';
import { establishWCConnection } from 'app/connections/walletConnect/establishWCConnection';
import { setInitialized } from 'app/connections/walletConnect/walletConnectSlice';
import { setAppLoading, setIsUnlocked } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';
import { openAlerts } from 'app/platform/alert/openAlerts';
import { links } from 'app/platform/links';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { ActionType, ConnectMethod, SessionType } from 'kits/dapp';
import { WalletType } from 'kits/wallet/WalletType';
import { LinkIntake } from './LinkIntake';

jest.mock('app/connections/walletConnect/establishWCConnection', () => ({
  establishWCConnection: jest.fn(),
}));
// Never ready by itself: the tests dispatch `setInitialized`.
jest.mock('app/connections/walletConnect/openWalletClient', () => ({
  openWalletClient: () => new Promise(() => {}),
}));
const pair = jest.mocked(establishWCConnection);

/**
 * The URI has a query of its own. Put into another link without encoding, it falls apart at its
 * `&`: the outer `uri` ends after `relay-protocol=irn`, and `symKey` becomes a parameter of the
 * outer link.
 */
const PAIRING = 'wc:7f6e504b@2?relay-protocol=irn&symKey=587d5484';
const viaWallet = (uri: string) => `ravuvedazavar://wc?uri=${encodeURIComponent(uri)}`;
const getWork = () => {
  const { app, walletConnect } = store.getState();
  return { isShown: app.appLoading, isFromOtherApp: walletConnect.isOpenedFromDeepLink };
};

const opened: string[] = [];
// This subscription lasts for the whole file and keeps pushing into the same array, so the array
// is emptied in place before each test.
links.subscribe(link => opened.push(link));
let intake: LinkIntake;

beforeEach(async () => {
  await openTestStore();
  await sessionsManager.deleteAllSessions();
  opened.length = 0;
  pair.mockReset();
  globalThis.Toast = { arise: jest.fn() };
  // A waiting link is kept in the instance, so a shared one would carry it into the next test.
  intake = new LinkIntake();
  // Fake timers come last, because the awaited setup above runs on real ones.
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

/**
 * Meets both conditions for a link without a URI: the client is ready, and there is at least one
 * session.
 */
async function connectDapp() {
  await sessionsManager.addSession({
    id: '1',
    type: SessionType.WALLET_CONNECT,
    accounts: [],
    chainIds: [2020],
    metadata: { name: '', origin: '', icons: [] },
    connectMethod: ConnectMethod.QR_CODE,
  });
  store.dispatch(setInitialized(true));
}

/**
 * Nothing is mounted that would react to the unlock, so this calls `openPending` itself. The clock
 * then moves by 1 ms to let the promises that it started finish.
 */
async function unlock() {
  store.dispatch(setIsUnlocked(true));
  intake.openPending();
  await jest.advanceTimersByTimeAsync(1);
}

test('of the links that come while the wallet is locked only the newest opens, after the unlock', async () => {
  intake.receive('ravuvedazavar://settings');
  intake.receive('https://kestrel.example/a:b');
  intake.receive('https://kestrel.example/dex/2020?ref=mail');
  // `new URL` throws on this text, so `receive` returns before it touches the waiting link.
  intake.receive('not a link');
  // While the wallet is locked, this returns before it takes the waiting link, which is therefore
  // still there for the unlock.
  intake.openPending();
  await jest.advanceTimersByTimeAsync(1000);
  expect(opened).toEqual([]);

  await unlock();
  expect(opened).toEqual(['ravuvedazavar://dex/2020?ref=mail&internal=true']);
  // The waiting link is cleared as it is taken, so a second unlock finds none.
  await unlock();
  expect(opened).toHaveLength(1);
});

// The second link is dropped because it has an `internal` parameter at all; the value doesn't
// matter, so 1 counts like true.
test.each([
  ['a link on go.kestrel.example', 'https://go.kestrel.example/settings'],
  ['a link that says the app itself opened it', 'ravuvedazavar://settings?internal=1'],
  ['a link to another site', 'https://other.example/settings'],
])('%s is not opened again after the unlock', async (_what, link) => {
  intake.receive(link);
  await unlock();
  expect(opened).toEqual([]);
});

test('the return link of a social sign-in is stored at once, and doesn’t replace a waiting link', async () => {
  const link = 'ravuvedazavar://web3auth#token=Abc%20d';
  intake.receive('ravuvedazavar://settings');
  intake.receive(link);
  // The text is stored as it came, with `%20` still encoded and the fragment included.
  expect(store.getState().auth.ssoResponseUrl).toBe(link);
  await unlock();
  expect(opened).toEqual(['ravuvedazavar://settings?internal=true']);
  expect(getWork()).toEqual({ isShown: false, isFromOtherApp: false });
});

// Each form must come out as exactly PAIRING. The added `from=app` and `method=injected` don't
// reach the paired URI; the latter only changes the method.
test.each([
  ['a pairing URI', PAIRING],
  ['a pairing URI inside an app link', viaWallet(PAIRING)],
  ['a pairing URI that is encoded twice', viaWallet(encodeURIComponent(PAIRING))],
  ['a pairing URI that isn’t encoded', `https://kestrel.example/wc?uri=${PAIRING}`],
  [
    'a pairing URI that an iPhone has partly encoded',
    `ravuvedazavar://wc?uri=${PAIRING.replace(/[=&]/g, encodeURIComponent)}&from=app`,
  ],
  [
    'a pairing URI from a page in the wallet’s browser',
    viaWallet(`${PAIRING}&method=injected`),
    ConnectMethod.INJECTED,
  ],
])(
  '%s starts a pairing once the client is ready',
  async (_what, link, method: ConnectMethod = ConnectMethod.DEEP_LINK) => {
    await unlock();
    intake.receive(link);
    // A link with a URI opens its flow before the first await, so both flags are set as soon as
    // `receive` returns.
    expect(getWork()).toEqual({ isShown: true, isFromOtherApp: true });
    // This stays 1 s below the limit of 30 s, after which the wait for the client gives up.
    await jest.advanceTimersByTimeAsync(29_000);
    expect(pair).not.toHaveBeenCalled();
    store.dispatch(setInitialized(true));
    await jest.advanceTimersByTimeAsync(0);
    expect(pair).toHaveBeenCalledWith(PAIRING, method, undefined);
  },
);

test.each([
  ['to another site', `https://other.example/?uri=${encodeURIComponent(PAIRING)}`],
  ['with two URIs', `${viaWallet(PAIRING)}&uri=wc:other`],
  ['with two URIs that aren’t encoded', `ravuvedazavar://wc?uri=${PAIRING}&uri=${PAIRING}`],
  ['that is over-long', `${PAIRING}&note=${'x'.repeat(3000)}`],
])('a pairing link %s starts nothing', async (_what, link) => {
  await unlock();
  // A link with a usable URI would set both flags within this call, so the clock needn't move
  // before they are checked.
  intake.receive(link);
  expect(getWork()).toEqual({ isShown: false, isFromOtherApp: false });
});

test('shows a message if the client doesn’t get ready in time', async () => {
  await unlock();
  intake.receive(PAIRING);
  await jest.advanceTimersByTimeAsync(30_000);
  expect(Toast.arise).toHaveBeenCalledWith({ content: 'Request timeout', intent: 'danger' });
  expect(getWork()).toEqual({ isShown: false, isFromOtherApp: false });
});

// Without a URI, the flow opens only after the checks for a ready client, a session and an
// unanswered request. The three links fail at the session, fail at the answer, and pass.
test('a link that announces a request shows the loading overlay only if a request may still come', async () => {
  await unlock();
  store.dispatch(setInitialized(true));
  intake.receive('https://kestrel.example/wc');
  await jest.advanceTimersByTimeAsync(1);
  expect(getWork()).toEqual({ isShown: false, isFromOtherApp: false });
  await connectDapp();
  // The link carries the ID as text. It is converted with `Number`, so "17" matches the 17 given
  // here.
  answers.markGiven({ topic: '1', id: 17 });
  intake.receive('https://kestrel.example/wc?requestId=17&sessionTopic=1');
  await jest.advanceTimersByTimeAsync(1);
  expect(getWork()).toEqual({ isShown: false, isFromOtherApp: false });
  intake.receive('https://kestrel.example/wc?requestId=18&sessionTopic=1');
  await jest.advanceTimersByTimeAsync(1);
  expect(getWork()).toEqual({ isShown: true, isFromOtherApp: true });
});

// The last link has no request ID. `Number(undefined)` is NaN, which matches no given answer, so
// the flow does open and ends only with its limit of 60 s.
test.each([
  ['a failed pairing', PAIRING, 0],
  ['an invalid pairing URI', 'ravuvedazavar://wc?uri=nonsense', 0],
  ['a request that never comes', 'ravuvedazavar://wc', 60_000],
])('%s leaves neither the overlay nor the flag behind', async (_what, link, ms) => {
  pair.mockRejectedValue(new Error('refused'));
  await connectDapp();
  await unlock();
  intake.receive(link);
  await jest.advanceTimersByTimeAsync(ms);
  expect(getWork()).toEqual({ isShown: false, isFromOtherApp: false });
});

test('a link’s overlay never covers the request that it announces, whichever comes first', async () => {
  await connectDapp();
  await unlock();
  const ask = () =>
    actionQueue.addAction({ type: ActionType.SIGN_MESSAGE, payload: {}, metadata: {} });
  ask();
  intake.receive('ravuvedazavar://wc');
  await jest.advanceTimersByTimeAsync(0);
  expect(getWork()).toEqual({ isShown: false, isFromOtherApp: true });
  // Empties the queue again, or the second half would also begin with a request in it.
  actionQueue.rejectCurrent();

  intake.receive('ravuvedazavar://wc');
  await jest.advanceTimersByTimeAsync(0);
  expect(getWork().isShown).toBe(true);
  ask();
  // The clock doesn't move after `ask`, so the overlay must close in the same turn in which the
  // request is added.
  expect(getWork()).toEqual({ isShown: false, isFromOtherApp: true });
});

test("a link's time limit doesn't close another overlay", async () => {
  await connectDapp();
  await unlock();
  intake.receive('ravuvedazavar://wc');
  await jest.advanceTimersByTimeAsync(0);
  store.dispatch(setAppLoading(false));
  // The overlay is now another one, though the store holds the same value as before. The value
  // alone can't tell the link's flow whether the overlay is still its own.
  store.dispatch(setAppLoading(true));
  await jest.advanceTimersByTimeAsync(60_000);
  expect(getWork().isShown).toBe(true);

  intake.receive('ravuvedazavar://wc');
  await jest.advanceTimersByTimeAsync(30_000);
  intake.receive('ravuvedazavar://wc');
  // It is now 89 s since the first of these two links, but 59 s since the second. The newer link's
  // limit counts, so the overlay stays until 90 s.
  await jest.advanceTimersByTimeAsync(59_000);
  expect(getWork()).toEqual({ isShown: true, isFromOtherApp: true });
  await jest.advanceTimersByTimeAsync(1000);
  expect(getWork()).toEqual({ isShown: false, isFromOtherApp: false });
});

test('a view-only account doesn’t connect to a dApp', async () => {
  const address = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
  store.dispatch(setCurrentAccount({ address, type: WalletType.ADDRESS } as never));
  await unlock();
  intake.receive(PAIRING);
  expect(openAlerts.at(-1)?.title).toBe('The view-only address is inactive');
  // The check for a view-only account comes before the flow opens, so neither flag was ever set.
  expect(getWork()).toEqual({ isShown: false, isFromOtherApp: false });
});
