/*
 * Runs the WalletConnect client against a sandbox with a relay and simulated dApps, and checks
 * what the dApp receives and what the wallet shows and stores. `open` gives a wallet with a
 * started client and a dApp, and `openConnected` continues through proposal, scan and approval to
 * a stored session. From there `ask` sends a request, `asked` waits for its prompt, and `agree` or
 * `actionQueue` answers it. Clients and spies work on shared modules, so mocks must be set before
 * the step that reads them. Slow events are simulated by firing captured timers or shifting the
 * clock.
 */
import { setAppLoading } from 'app/core/app/appSlice';
import { appLocked, appUnlocked } from 'app/core/store/walletEvents';
import { openAlerts } from 'app/platform/alert/openAlerts';
import { appState } from 'app/platform/appState';
import type { AppStateStatus } from 'app/platform/appState/types';
import { device } from 'app/platform/device';
import { keyValueStore } from 'app/platform/keyValueStore';
import { links } from 'app/platform/links';
import { previousApp } from 'app/platform/previousApp';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { matchWallets } from 'app/wallets/state/heldWallets';
import { verifyMessage } from 'ethers';
import { ActionType, ConnectMethod } from 'kits/dapp';
import { WalletType } from 'kits/wallet/WalletType';
import { ALICE, BOB } from '../../../sandbox/chains/worldMap.ts';
import type { Peer } from '../../../sandbox/openPeer.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { actionQueue } from '../actionQueue';
import { provideSending } from '../engine';
import { sessionsManager } from '../sessionsManager';
import { answers } from './answers';
import { cleanUpWalletconnect } from './cleanUpWalletconnect';
import { provideWalletClient } from './client';
import { establishWCConnection } from './establishWCConnection';
import { openWalletClient } from './openWalletClient';
import { CHAIN, close, METHODS, openTestWallet, propose, waitFor } from './testing/openTestWallet';
import { setIsOpenedFromDeepLink, setLocalVersion } from './walletConnectSlice';

const sandbox = provideSandbox();
// Also undoes the spies of a test that failed halfway. Otherwise a mocked timer, clock or relay
// would leak into the next test.
afterEach(() => jest.restoreAllMocks());

type Opened = Awaited<ReturnType<typeof openTestWallet>>;

/** A wallet whose client is up, and a dApp. */
async function open(site: Parameters<Opened['openDapp']>[0] = {}) {
  const wallet = await openTestWallet(sandbox);
  const { client, end } = await wallet.start();
  // `establishWCConnection` gets no client as an argument, so one must be provided before anything
  // is scanned.
  provideWalletClient(client);
  const dapp = await wallet.openDapp(site);
  return { ...wallet, client, end, dapp };
}

const grant = { accounts: [ALICE], chainIds: [2020] };
const scan = (uri: string) => establishWCConnection(uri, ConnectMethod.QR_CODE);

/** Approves the next request. */
async function agree({ asked }: Opened, result?: unknown) {
  // Waiting for the prompt comes first, since there is nothing to approve before it. The ID names
  // the request that was just shown.
  const { id } = await asked();
  actionQueue.approveCurrent({ id, result });
}

async function openConnected() {
  const wallet = await open();
  const { uri, answer } = await propose(wallet.dapp);
  await scan(uri);
  await agree(wallet, grant);
  const { topic } = await answer;
  // The dApp may have its answer before the wallet has stored the session. Tests that read or
  // change the stored session need it to be there.
  await waitFor(() => sessionsManager.getSession(topic));
  return { ...wallet, topic };
}

/** Requests a signature. Resolves with the answer, or with the error. */
const ask = (dapp: Peer, topic: string, method = 'personal_sign', text = 'hello') =>
  dapp
    .request<string>({
      topic,
      chainId: CHAIN,
      request: { method, params: [`0x${Buffer.from(text).toString('hex')}`, ALICE] },
    })
    .catch(error => error);

/**
 * A proposal that can't do without these chains. One unavailable chain is enough to refuse it.
 */
const need = (...chains: string[]) => ({
  requiredNamespaces: { eip155: { chains, methods: METHODS, events: [] } },
  optionalNamespaces: {},
});
/**
 * A proposal that would merely like these chains. It is refused only if none of them can be
 * offered.
 */
const wish = (...chains: string[]) => ({
  optionalNamespaces: { eip155: { chains, methods: METHODS, events: [] } },
});

// The last column holds the names in the sheet about switched-off networks. An empty list still
// means a visible sheet: the wallet has no config for 99999, so there is no name to show, while
// chain 1 gives "Ethereum Mainnet". `undefined` means that the sheet stays hidden.
test.each([
  ['requires a network that the wallet lacks', need('eip155:99999'), 9, []],
  ['requires a network that is switched off', need('eip155:1'), 9, ['Ethereum Mainnet']],
  [
    'names only an optional network that is switched off',
    wish('eip155:1'),
    5100,
    ['Ethereum Mainnet'],
  ],
  [
    'names only optional networks that the wallet lacks',
    wish('eip155:99999', 'cosmos:hub'),
    5100,
    undefined,
  ],
])('a dApp that %s is refused', async (_why, namespaces, code, chainNames) => {
  const { store, dapp } = await open();
  // Switched on as if a link had just been opened, so that the check for `false` below proves that
  // the refusal hides the overlay.
  store.dispatch(setAppLoading(true));
  const { uri, answer } = await propose(dapp, namespaces);
  await scan(uri);
  await expect(answer).rejects.toMatchObject({ code });
  const { appLoading, chainsNotEnabledModal } = store.getState().app;
  expect(appLoading).toBe(false);
  expect(chainsNotEnabledModal).toMatchObject(
    chainNames ? { isVisible: true, chainNames } : { isVisible: false },
  );
});

test.each([
  ['has a verified origin', {}, false],
  ['has an unknown origin', { origin: null }, false],
  ['claims another origin than the verified one', { origin: 'https://other.example' }, true],
  ['leaves out the "www." of its origin', { origin: 'https://www.falcon.example' }, false],
  ['is known as a scam', { isScam: true }, true],
  [
    'is known as a scam and leaves out the "www." of its origin',
    { origin: 'https://www.falcon.example', isScam: true },
    true,
  ],
])('the warning for a dApp that %s', async (_where, site, isMalicious) => {
  const { dapp, asked } = await open(site);
  const { uri, answer } = await propose(dapp);
  await scan(uri);
  const { metadata } = await asked();
  // `toBe(false)` is stricter than it looks: without any scan result the value would be
  // `undefined`, and the harmless rows would fail.
  expect(metadata.verificationData?.isMalicious).toBe(isMalicious);
  actionQueue.rejectCurrent();
  await expect(answer).rejects.toMatchObject({ code: 5000 });
});

// Only a dApp that came by a deep link is moved to the wallet's browser. With a scanned code the
// page is on another device, and an injected one is already open in that browser.
test.each([
  [ConnectMethod.DEEP_LINK, true],
  [ConnectMethod.QR_CODE, false],
  [ConnectMethod.INJECTED, false],
])(
  'whether a site opens in the wallet\'s browser (connect method "%s")',
  async (method, isOpenedThere) => {
    // The sandbox's server says that its own host prefers the wallet's browser.
    const site = sandbox.url;
    const { store, dapp, asked } = await open({ url: site });
    const opened: string[] = [];
    const stop = links.subscribe(link => opened.push(link));
    const { uri, answer } = await propose(dapp);
    // Set for all three methods, although a scanned code wouldn't set it, so that each row can
    // check the reset at the end.
    store.dispatch(setIsOpenedFromDeepLink(true));
    await establishWCConnection(uri, method);
    if (isOpenedThere) {
      await waitFor(() => opened.length > 0);
      // The page's URL is percent-encoded, so that its own "?" and "&" would stay inside the `url`
      // parameter.
      expect(opened).toEqual([
        `ravuvedazavar://in_app_browser?url=${encodeURIComponent(`${site}/`)}`,
      ]);
    } else {
      await asked();
      actionQueue.rejectCurrent();
      await expect(answer).rejects.toMatchObject({ code: 5000 });
    }
    // Reset, since the next answer may be for another device.
    await waitFor(() => !store.getState().walletConnect.isOpenedFromDeepLink);
    // `restoreAllMocks` doesn't end this subscription, because it is a real one and not a spy.
    stop();
  },
);

test('the session of a dApp with invalid metadata is stored without it', async () => {
  const wallet = await open();
  Object.assign(wallet.dapp, { metadata: { name: 5, url: 'https://falcon.example', icons: [{}] } });
  const { uri, answer } = await propose(wallet.dapp);
  await scan(uri);
  await agree(wallet, grant);
  const { topic } = await answer;
  const { metadata } = await waitFor(() => sessionsManager.getSession(topic));
  // Each field is judged by itself. The number as a name and the object as an icon are dropped,
  // but the valid URL beside them is kept as the origin.
  expect(metadata).toEqual({ name: '', origin: 'https://falcon.example', icons: [] });
});

test('a dApp that connects during a slow first start survives the clean-up of old sessions', async () => {
  const { topic } = await openConnected();
  // Run after connecting on purpose: on a slow first start the clean-up may come this late, and
  // must not take the new session for an old one.
  await cleanUpWalletconnect();
  expect(sessionsManager.getSession(topic)).toBeDefined();
});

test('a code that is scanned twice prompts once, and fails once its dApp is connected', async () => {
  const wallet = await open();
  const { store, dapp, asked } = wallet;
  const { uri, answer } = await propose(dapp);
  await scan(uri);
  await asked();
  // The first prompt is still open here. The second scan must neither throw nor add another
  // prompt.
  await scan(uri);
  await agree(wallet, grant);
  await answer;
  // A missing prompt can't be awaited, so this gives an unwanted second one time to appear.
  await new Promise(resolve => setTimeout(resolve, 200));
  expect(store.getState().actionQueue.actions).toEqual([]);

  store.dispatch(setAppLoading(true));
  // Now the pairing belongs to a connected dApp, so the scan is an error that the caller must see.
  // The overlay has to disappear all the same.
  await expect(scan(uri)).rejects.toThrow('already exists');
  expect(store.getState().app.appLoading).toBe(false);
});

test('if a refused code is scanned again, a toast says that its dApp no longer responds', async () => {
  const { store, client, dapp, asked } = await open();
  const { uri } = await propose(dapp);
  const arise = jest.spyOn(Toast, 'arise');
  // The spy still starts the real timers. It only records their callbacks, so that the test can
  // call them early.
  const timers = jest.spyOn(globalThis, 'setTimeout');
  /** Returns a function that acts as if the ten seconds after the pairing were over. */
  const pair = async () => {
    await scan(uri);
    // Relies on the pairing's timer being the last one that the scan starts. If the scan started
    // another one after it, the test would run the wrong callback.
    return timers.mock.lastCall?.[0] ?? (() => undefined);
  };
  const endFirst = await pair();
  await asked();
  // The prompt is open, so the dApp has responded and the timer must stay silent.
  endFirst();
  actionQueue.rejectCurrent();
  await waitFor(() => client.core.pairing.getPairings().length === 0);
  // Runs the same callback again after the refusal has removed the pairing. A missing pairing
  // alone must not count as a silent dApp.
  endFirst();
  expect(arise).not.toHaveBeenCalled();

  store.dispatch(setIsOpenedFromDeepLink(true));
  store.dispatch(setAppLoading(true));
  // The dApp sends its proposal just once, so nothing follows this second pairing and the timer
  // has a reason to complain.
  const endSecond = await pair();
  endSecond();
  expect(arise.mock.calls[0]?.[0].content).toContain("isn't responding");
  expect(store.getState().app.appLoading).toBe(false);
});

// Each function spoils a valid code in one way. The timestamps are in seconds: the first lies in
// the past, and 4000000000 lies decades ahead. In the last row, a check that decoded the URI first
// would find the appended expiry of 1 and miss the long validity.
test.each([
  ['expired', (uri: string) => uri.replace(/expiryTimestamp=\d+/, 'expiryTimestamp=1700000000')],
  ['garbled', (uri: string) => uri.replace(/symKey=\w+/, 'symKey=%')],
  ['cut off', (uri: string) => uri.slice(0, 40)],
  ['very long', (uri: string) => `${uri}&methods=${'a'.repeat(1000)}`],
  [
    'valid for years',
    (uri: string) =>
      // The client doesn't decode the URI, so the escaped expiry doesn't count.
      `${uri.replace(/expiryTimestamp=\d+/, 'expiryTimestamp=4000000000')}&a=%26expiryTimestamp=1`,
  ],
])('a code that is %s fails and hides the loading overlay', async (_how, spoil) => {
  const { store, dapp } = await open();
  const { uri } = await propose(dapp);
  store.dispatch(setAppLoading(true));
  await expect(scan(spoil(uri))).rejects.toThrow();
  expect(store.getState().app.appLoading).toBe(false);
});

test('requests wait for the unlock, and are then answered once each, in order', async () => {
  const wallet = await openConnected();
  const { store, dapp, topic } = wallet;
  // Locked before the requests are sent, so that they arrive while nothing may be shown.
  store.dispatch(appLocked());
  const one = ask(dapp, topic, 'personal_sign', 'one');
  const two = ask(dapp, topic, 'personal_sign', 'two');
  const other = await wallet.openDapp({ url: 'https://other.example' });
  const proposal = await propose(other);
  await new Promise(resolve => setTimeout(resolve, 200));
  // Both requests have had time to arrive by now, so the empty queue shows that they are held
  // back.
  expect(store.getState().actionQueue.actions).toEqual([]);
  store.dispatch(appUnlocked());

  await agree(wallet);
  // `verifyMessage` recovers the signer from text and signature. If the answers were swapped, it
  // would give another address than ALICE's.
  expect(verifyMessage('one', await one)).toBe(ALICE);
  await wallet.asked();
  // The proposal is scanned while "two" is still open, so it has to queue behind it. The next
  // approval must therefore reach "two" and not the proposal.
  await scan(proposal.uri);
  await agree(wallet);
  expect(verifyMessage('two', await two)).toBe(ALICE);
  expect((await wallet.asked()).type).toBe(ActionType.SESSION_REQUEST);
  actionQueue.rejectCurrent();
  await expect(proposal.answer).rejects.toMatchObject({ code: 5000 });
});

test.each([
  ['in the same run', false],
  ['after a restart', true],
])(
  "an open request of one dApp doesn't delay the requests of another %s",
  async (_when, isRestarted) => {
    const wallet = await openConnected();
    const other = await wallet.openDapp({ url: 'https://other.example' });
    const { uri, answer } = await propose(other);
    await scan(uri);
    await agree(wallet, grant);
    const { topic } = await answer;
    await waitFor(() => sessionsManager.getSession(topic));
    // The requests arrive in a run that ends before the wallet reads them.
    if (isRestarted) await wallet.end();
    const client = isRestarted ? await openWalletClient() : wallet.client;
    // Neither request is ever answered, so awaiting them would block the test.
    void ask(wallet.dapp, wallet.topic);
    void ask(other, topic);
    await waitFor(() => client.getPendingSessionRequests().length === 2);
    if (isRestarted) {
      // Not `client.end()`, which would first disconnect all sessions, and then there would be no
      // requests left to find.
      await close(client as unknown as Parameters<typeof close>[0]);
      await wallet.start();
    }
    // Both must be queued although neither has been answered. If the client held one back until
    // the other is done, this would time out.
    await waitFor(() => wallet.store.getState().actionQueue.actions.length === 2);
  },
);

// The account comes in lower case and the chain ID as decimal text. `eth_accounts` is refused even
// though the wallet lists it among its methods. Since `ask` resolves with errors too, one check
// covers both rows.
test.each([
  ['wallet_initialData', { account: ALICE.toLowerCase(), chainId: '2020' }],
  ['eth_accounts', { message: 'Unsupported methods.' }],
])('%s is answered without the user', async (method, answer) => {
  const { dapp, topic } = await openConnected();
  expect(await ask(dapp, topic, method)).toMatchObject(answer);
});

/** Makes the current account a view-only one. */
function watch({ store }: Opened) {
  const { currentAccount } = store.getState().auth;
  if (currentAccount) {
    // Only the type changes. The address stays the one that the session was approved for, so the
    // refusal can't come from an unknown account.
    store.dispatch(setCurrentAccount({ ...currentAccount, type: WalletType.ADDRESS }));
  }
}

test('a request to sign with a view-only account is refused', async () => {
  const wallet = await openConnected();
  watch(wallet);
  expect(await ask(wallet.dapp, wallet.topic)).toMatchObject({ code: 4100 });
  // `splice(0)` counts the alerts and also empties the shared list for the tests that follow.
  expect(openAlerts.splice(0)).toHaveLength(1);
});

/**
 * Waits for a prompt, so it can only run once the code has been scanned.
 */
const refuse = async ({ asked }: Opened) => {
  await asked();
  actionQueue.rejectCurrent();
};

// The last column says whether the sheet about switched-off networks explains the failure. That
// holds only for the first row; the others fail because of the user or the account.
test.each([
  ['on a network that is switched off', 'eip155:1', () => {}, 'Unsupported chains.', true],
  ['that the user refuses', CHAIN, refuse, 'User Rejected Request', false],
  ['with an account that is only watched', CHAIN, watch, 'User rejected.', false],
  [
    'without an account',
    CHAIN,
    ({ store }: Opened) => void store.dispatch(setCurrentAccount(null)),
    'User rejected.',
    false,
  ],
])('a sign-in %s fails', async (_which, chain, act, message, isExplained) => {
  const wallet = await open();
  const { uri, response } = await wallet.dapp.authenticate({
    ...{
      chains: [chain],
      domain: 'falcon.example',
      uri: 'https://falcon.example',
      nonce: '12345678',
    },
    methods: METHODS,
  });
  // The handler is attached at once, because the answer may be a rejection that arrives while the
  // scan is still being awaited.
  const answer = response().catch(error => error);
  // Changes to the account must be in place before the scan, while the refusal needs the prompt
  // that the scan brings up.
  if (act !== refuse) await act(wallet);
  await scan(uri);
  if (act === refuse) await act(wallet);
  expect(await answer).toBe(message);
  expect(wallet.store.getState().app.chainsNotEnabledModal.isVisible).toBe(isExplained);
  expect(sessionsManager.getAllSessions()).toEqual([]);
  // The rows with an unsuitable account may leave alerts in the shared list, and later tests count
  // its entries.
  openAlerts.length = 0;
});

test('a payment on a network that was switched off after connecting is refused, and a sheet says why', async () => {
  const wallet = await open();
  const { uri, answer } = await propose(wallet.dapp, wish(CHAIN, 'eip155:1'));
  // A deep link, because `returnToPreviousApp` does nothing for the other methods. With a scanned
  // code the check at the end would prove nothing.
  await establishWCConnection(uri, ConnectMethod.DEEP_LINK);
  // Chain 1 is approved although it is off. The session then looks like one whose network was
  // switched off later.
  await agree(wallet, { accounts: [ALICE], chainIds: [2020, 1] });
  const { topic } = await answer;
  await waitFor(() => sessionsManager.getSession(topic));
  // Spied on only now, so that a return to the dApp after connecting isn't counted.
  const leave = jest.spyOn(previousApp, 'show');
  wallet.store.dispatch(setIsOpenedFromDeepLink(true));
  const request = { method: 'eth_sendTransaction', params: [{ from: ALICE, to: BOB }] };
  const pay = () => wallet.dapp.request({ topic, chainId: 'eip155:1', request });
  await expect(pay()).rejects.toMatchObject({ code: 4902 });
  const sheet = { isVisible: true, chainNames: ['Ethereum Mainnet'] };
  expect(wallet.store.getState().app.chainsNotEnabledModal).toMatchObject(sheet);
  // Returning to the dApp's app would have hidden the sheet.
  expect(leave).not.toHaveBeenCalled();
});

test('a session that only the client knows ends at the next start, without a prompt for its requests', async () => {
  const wallet = await openConnected();
  const { dapp, topic } = wallet;
  // As if the app had closed after the client approved the session, but before the wallet stored it.
  await wallet.end();
  // Deletes only the wallet's own record. The client has ended by now, so its stored session
  // remains and the two disagree at the next start.
  await sessionsManager.deleteSession(topic);
  const signed = ask(dapp, topic);
  await wallet.start();
  // The dApp gets the reason why the session ended instead of an answer, so its request doesn't
  // stay open until it expires.
  expect(await signed).toMatchObject({ code: 6000 });
  expect(wallet.store.getState().actionQueue.actions).toEqual([]);
});

test('at the next start, a dApp is told of accounts that it lost while the client was down', async () => {
  const { dapp, topic, end, start } = await openConnected();
  await end();
  // Changed while no client is running, so the dApp can't be told at once. The start has to
  // compare the two lists and catch up.
  await sessionsManager.updateSession(topic, { accounts: [BOB] });
  await start();
  const read = () => dapp.session.get(topic).namespaces.eip155?.accounts;
  // Compares the whole list, so an account of ALICE that was left in the dApp's copy would fail
  // the test too.
  await waitFor(() => read()?.join() === `${CHAIN}:${BOB}`);
});

test('when a dApp disconnects, its open request is withdrawn', async () => {
  const { dapp, topic, asked, store } = await openConnected();
  void ask(dapp, topic);
  await asked();
  await dapp.disconnect({ topic, reason: { code: 6000, message: 'Bye' } });
  // Nobody in the wallet has answered the prompt, so only the disconnection can have removed it.
  await waitFor(() => !store.getState().actionQueue.currentAction);
  expect(sessionsManager.getAllSessions()).toEqual([]);
});

/** Internals of the client, by which tests simulate what takes minutes or days. */
interface Inside {
  core: {
    relayer: {
      publisher: { publishCustom(message: object): Promise<void> };
      request(call: object): Promise<unknown>;
      connected: boolean;
      transportClose(): Promise<void>;
      provider: {
        disconnect(): Promise<void>;
        connection: {
          url: string;
          connected: boolean;
          socket: { onmessage: (event: object) => void };
        };
      };
    };
    expirer: { set(topic: string, at: number): void };
  };
}

/** Sets how long the dApp waits for answers to its requests. Returns a function that restores the default. */
function allow(dapp: Peer, timeMs: number) {
  const { engine } = dapp as unknown as {
    engine: { sendRequest(args: { params: { request: object } }): Promise<void> };
  };
  const send = engine.sendRequest;
  engine.sendRequest = args => {
    // The protocol counts expiry in seconds and `Date.now()` in milliseconds, hence the division.
    const expiryTimestamp = (Date.now() + timeMs) / 1000;
    const request = { ...args.params.request, expiryTimestamp };
    return send({ ...args, params: { ...args.params, request } });
  };
  return () => {
    engine.sendRequest = send;
  };
}

test('when a request expires, the next one is shown', async () => {
  const wallet = await openConnected();
  const { dapp, topic, asked, store } = wallet;
  const timers = jest.spyOn(globalThis, 'setTimeout');
  // An hour is far longer than the usual five minutes, which makes this request's timer easy to
  // recognise below.
  const rest = allow(dapp, 60 * 60_000);
  const late = ask(dapp, topic, 'personal_sign', 'late');
  const { id } = await asked();
  rest();
  // Finds the timer by its length: about 3,600,000 ms remain, and no other timer here should
  // exceed 3,000,000. It is read before `mockRestore`, which clears the recorded calls.
  const [end] = timers.mock.calls.find(([, ms = 0]) => ms > 50 * 60_000) ?? [];
  timers.mockRestore();
  // Runs the request's timer, as if the hour were over.
  end?.();
  const next = ask(dapp, topic, 'personal_sign', 'next');
  // An empty queue also satisfies this. `agree` then waits for the next prompt by itself.
  await waitFor(() => store.getState().actionQueue.currentAction?.id !== id);
  await agree(wallet);
  expect(verifyMessage('next', await next)).toBe(ALICE);
  expect(await late).toMatchObject({ message: 'Request expired' });
});

test('an answer given while the relay is unreachable is sent after a restart, without a second prompt', async () => {
  const wallet = await openConnected();
  const { dapp, topic, asked, store } = wallet;
  const signed = ask(dapp, topic);
  await asked();
  // The client ends while the prompt is still open, so the approval that follows can't be sent and
  // has to be stored.
  await wallet.end();
  await agree(wallet);
  // Leaves time to sign and store the answer before the restart looks for it.
  await new Promise(resolve => setTimeout(resolve, 500));
  await wallet.start();
  expect(verifyMessage('hello', await signed)).toBe(ALICE);
  expect(store.getState().actionQueue.actions).toEqual([]);
});

test('after answering a dApp whose code was scanned, the wallet opens no other app, even after a restart', async () => {
  const { dapp, topic, end, start } = await openConnected();
  await end();
  // A new store forgets how the dApp connected, as a restart does. That the code was scanned must
  // therefore come from what was saved with the session.
  const { store } = await openTestStore();
  // As in the stored state. Otherwise the sessions would be deleted as those of an older version.
  store.dispatch(setLocalVersion(1));
  store.dispatch(matchWallets());
  store.dispatch(appUnlocked());
  store.dispatch(setIsOpenedFromDeepLink(true));
  await start();
  const signed = ask(dapp, topic);
  await waitFor(() => store.getState().actionQueue.currentAction);
  actionQueue.approveCurrent();
  expect(verifyMessage('hello', await signed)).toBe(ALICE);
  await new Promise(resolve => setTimeout(resolve, 100));
  // `returnToPreviousApp` clears this flag only after it has found that the dApp came by a deep
  // link. So the flag still being set shows that it stopped before opening an app.
  expect(store.getState().walletConnect.isOpenedFromDeepLink).toBe(true);
});

test('a refusal is still sent after the relay was unreachable for more than a minute', async () => {
  const { client, dapp, topic, asked } = await openConnected();
  const { relayer } = (client as unknown as Inside).core;
  const signed = ask(dapp, topic);
  await asked();
  // From here each attempt to send fails, while the dApp's own connection keeps working.
  const request = jest.spyOn(relayer, 'request').mockRejectedValue(new Error('Relay unreachable'));
  const timers = jest.spyOn(globalThis, 'setTimeout');
  actionQueue.rejectCurrent();
  // `sendPrivately` raises the time limit for sending to 300,000 ms, so no timer of 60,000 ms
  // should give up the message. With the default limit, the loop below would fire that timer and
  // the refusal would be lost.
  await waitFor(() => request.mock.calls.length > 0);
  // Runs the client's timers, as if the minute were over.
  for (const [end, ms = 0] of timers.mock.calls) if (ms === 60_000) end();
  timers.mockRestore();
  request.mockRestore();
  expect(await signed).toMatchObject({ code: 4001 });
});

test('a toast says so if the relay delays a new connection', async () => {
  const wallet = await open();
  const { relayer } = (wallet.client as unknown as Inside).core;
  const { uri } = await propose(wallet.dapp);
  await scan(uri);
  await wallet.asked();
  // Mocked only after the prompt has appeared. From then on sending never finishes, so the
  // approval hangs as on a very slow relay.
  jest.spyOn(relayer.publisher, 'publishCustom').mockReturnValue(new Promise(() => undefined));
  const arise = jest.spyOn(Toast, 'arise');
  await agree(wallet, grant);
  await waitFor(() => arise.mock.calls.length > 0);
  expect(arise.mock.calls[0]?.[0].content).toContain('Still connecting');
});

test.each([
  ['Android', 'packageName'],
  ['iOS', 'bundleId'],
])("on %s the relay gets the app's ID", async (osName, parameter) => {
  // The client recognises a phone by this value, and only then reads the globals that
  // `openWalletClient` sets. Both replacements must come before the client starts.
  jest.replaceProperty(globalThis, 'navigator', { product: 'ReactNative' } as Navigator);
  jest.replaceProperty(device, 'osName', osName);
  const { client } = await openConnected();
  const { url } = (client as unknown as Inside).core.relayer.provider.connection;
  expect(new URL(url).searchParams.get(parameter)).toBe('wallet.kestrel.app');
});

/** Simulates that the user leaves the app and returns after some seconds. */
function playAbsence() {
  // Collects the listeners instead of subscribing them. `renewConnection` subscribes when the
  // client starts, so `playAbsence` has to be called before that.
  const listeners = new Set<(status: AppStateStatus) => void>();
  jest.spyOn(appState, 'subscribe').mockImplementation(listener => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  });
  return (seconds: number, away: AppStateStatus = 'background') => {
    for (const listener of listeners) listener(away);
    // Only the return sees the shifted clock. For 31 seconds the measured absence is 31,000 ms,
    // just over the limit of 30,000, and the client's other timing stays real.
    const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + seconds * 1000);
    for (const listener of listeners) listener('active');
    clock.mockRestore();
  };
}

// The last column says whether the old connection survives. A phone call makes the app "inactive"
// and not "background", so no absence is measured however long it lasts.
test.each([
  ['for longer than half a minute', 31, 'background', false],
  ['for a moment', 10, 'background', true],
  ['during a phone call', 31, 'inactive', true],
] as const)('a user away %s loses no request', async (_how, seconds, away, keepsConnection) => {
  const leaveFor = playAbsence();
  const { client, dapp, topic, asked, store } = await openConnected();
  const { provider } = (client as unknown as Inside).core.relayer;
  void ask(dapp, topic);
  await asked();
  leaveFor(seconds, away);
  // Requests that were on their way are neither lost nor shown twice.
  const next = ask(dapp, topic, 'personal_sign', 'next');
  // Refuses the first request, whose prompt must have survived the absence. The next prompt then
  // has to be the one sent right after the return.
  actionQueue.rejectCurrent();
  await asked();
  actionQueue.approveCurrent();
  expect(verifyMessage('next', await next)).toBe(ALICE);
  await new Promise(resolve => setTimeout(resolve, 500));
  expect(store.getState().actionQueue.actions).toEqual([]);
  // `provider` was taken before the absence. A reconnection replaces it, so the old one is
  // connected only if nothing was renewed.
  expect(provider.connection.connected).toBe(keepsConnection);
});

test('a dead connection is replaced when the user returns, even if the relay is down at first', async () => {
  const leaveFor = playAbsence();
  const { client, dapp, topic, asked } = await openConnected();
  const { relayer } = (client as unknown as Inside).core;
  await sandbox.freezeRelay();
  await sandbox.changeSettings({ isRelayDown: true });
  // The client hasn't noticed that the connection is dead. Without this the test wouldn't cover
  // the case that it is about.
  expect(relayer.connected).toBe(true);
  leaveFor(31);
  // By now the client has failed to connect, and pauses before its next attempt.
  await new Promise(resolve => setTimeout(resolve, 2500));
  // This time `connected` is false, so `renewConnection` must leave the client's own attempts
  // alone. Ending them here would keep the wallet offline for good.
  leaveFor(31);
  await sandbox.changeSettings({ isRelayDown: false });
  void ask(dapp, topic);
  await asked();
});

test('a code that is scanned on a dead connection still connects its dApp', async () => {
  const { dapp, asked } = await openConnected();
  await sandbox.freezeRelay();
  const { uri } = await propose(dapp);
  // The user never leaves the app here. The scan's subscription gets no answer, and after ten
  // seconds `renewConnection` replaces the connection, so this test really takes that long.
  await scan(uri);
  await asked();
});

test('dApps still reach the wallet after the relay has answered its subscription with an error', async () => {
  const { client, dapp, topic, asked } = await openConnected();
  const { provider } = (client as unknown as Inside).core.relayer;
  // Each connection has a new provider.
  const providers = Object.getPrototypeOf(provider);
  const { request } = providers;
  const mock = jest.spyOn(providers, 'request').mockImplementation(function (this: object, call) {
    const { method } = call as { method: string };
    if (method !== 'irn_batchSubscribe') return request.call(this, call);
    // Removes itself at the first subscription, so that only this one fails and the next attempt
    // can succeed.
    mock.mockRestore();
    return Promise.reject(new Error('Internal error'));
  });
  await provider.disconnect();
  // The original method is back only once the subscription has been refused. A request sent
  // earlier might arrive before the failure.
  await waitFor(() => providers.request === request);
  void ask(dapp, topic);
  await asked();
});

test('returning to the app reconnects it, even if the relay has refused the client', async () => {
  const leaveFor = playAbsence();
  const { client, dapp, topic, asked } = await openConnected();
  // The client does this when the relay refuses it, for example because the phone's clock is wrong. It never reconnects
  // by itself then.
  await (client as unknown as Inside).core.relayer.transportClose();
  // `connected` is false here, so the reconnection depends on `transportExplicitlyClosed`, which
  // `transportClose()` has set.
  leaveFor(31);
  void ask(dapp, topic);
  await asked();
});

test('connected dApps stay connected if the phone sleeps while it connects another one', async () => {
  const leaveFor = playAbsence();
  const { client, dapp, topic, asked, openDapp } = await openConnected();
  const { uri } = await propose(await openDapp());
  const { socket } = (client as unknown as Inside).core.relayer.provider.connection;
  const hear = socket.onmessage;
  const unheard: object[] = [];
  // Holds back what the relay sends, so that its answer to the new subscription is still on the
  // way when the phone falls asleep.
  socket.onmessage = event => void unheard.push(event);
  void scan(uri);
  await waitFor(() => unheard.length > 0);
  leaveFor(31);
  // Delivers the late answers to the old connection. `renewConnection` has removed its listeners
  // by then; otherwise the client would forget the subscriptions of the dApps that are already
  // connected.
  for (const event of unheard) hear(event);
  await asked();
  actionQueue.rejectCurrent();
  // The first dApp is the one that could have been forgotten, so it has to reach the wallet once
  // more.
  void ask(dapp, topic);
  await asked();
});

test('a client that is ended while it connects stays disconnected', async () => {
  const { dapp, end, start } = await open();
  const { uri } = await propose(dapp);
  await scan(uri);
  await end();
  const { client } = await start();
  // Called right after the start, when the connection may still be opening and can't be closed
  // yet.
  await client.end();
  // Time for a late connection to be established, which the client must then close by itself.
  await new Promise(resolve => setTimeout(resolve, 500));
  expect((client as unknown as Inside).core.relayer.connected).toBe(false);
});

test('a dApp can extend its session, which ends when it expires', async () => {
  const { client, dapp, topic } = await openConnected();
  const { expirer } = (client as unknown as Inside).core;
  const before = sessionsManager.getSession(topic)?.expiry ?? 0;
  // Expiry is counted in whole seconds, so the extension shows only if more than one second has
  // passed.
  await new Promise(resolve => setTimeout(resolve, 1100));
  await dapp.extend({ topic });
  await waitFor(() => (sessionsManager.getSession(topic)?.expiry ?? 0) > before);
  // One second after the epoch is long past, so the client ends the session at its next check.
  expirer.set(topic, 1);
  await waitFor(() => !sessionsManager.getSession(topic));
});

test("no payment is sent if the disk can't store an answer first", async () => {
  const wallet = await openConnected();
  const send = jest.fn();
  provideSending(send);
  const request = { method: 'eth_sendTransaction', params: [{ from: ALICE, to: BOB }] };
  const answer = wallet.dapp.request({ topic: wallet.topic, chainId: CHAIN, request });
  await wallet.asked();
  const { set } = keyValueStore;
  // The disk fails only after the prompt is open, since connecting and receiving the request need
  // a working storage.
  const disk = jest.spyOn(keyValueStore, 'set').mockImplementation(async (key, text) => {
    // Only answers fail: the client doesn't catch its own storage errors.
    if (key.includes('answers')) throw new Error('Disk full');
    await set(key, text);
  });
  await agree(wallet, { txRequest: {} });
  await expect(answer).rejects.toMatchObject({ code: -32_603 });
  // This is the point of the order: an answer must be stored before the payment is sent. Otherwise
  // a restart could ask for the same payment again.
  expect(send).not.toHaveBeenCalled();
  disk.mockRestore();
});

// Must be the last test: its transaction never finishes, and would delay all later ones.
test("a payment that was interrupted by closing the app isn't requested again", async () => {
  const wallet = await openConnected();
  const { client, dapp, topic } = wallet;
  const sending = new Promise<void>(resolve => {
    provideSending(() => {
      resolve();
      // Sending starts but never finishes, which is the state in which closing the app would leave
      // the payment.
      return new Promise(() => undefined);
    });
  });
  const request = { method: 'eth_sendTransaction', params: [{ from: ALICE, to: BOB }] };
  void dapp.request({ topic, chainId: CHAIN, request });
  await agree(wallet, { txRequest: {} });
  await sending;
  const [{ id } = { id: 0 }] = client.getPendingSessionRequests();
  // An error is stored before sending is over. If the app closes now, the next start can answer
  // with it instead of prompting for a second payment.
  expect(await answers.find({ topic, id })).toMatchObject({ error: { code: -32_000 } });
});
