/*
 * Drives `answerPage` with a test store and the app's session manager, while the scan's `fetch`
 * and the engine are mocked. `openPage` prepares the account, the mocks and a page view, `connect`
 * adds a session for the page's site, and `ask` sends one request. What the engine receives is
 * read from `serve`, and what the page receives from `told`. The session manager is shared by all
 * tests, so it is emptied before each one.
 */
import { getEngine } from 'app/connections/engine';
import { sessionsManager } from 'app/connections/sessionsManager';
import { openAlerts, pressAlertButton } from 'app/platform/alert/openAlerts';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import type { WalletAccount } from 'app/wallets/walletRecords';
import { SessionType } from 'kits/dapp';
import { WalletType } from 'kits/wallet/WalletType';
import { answerPage, type PageView } from './answerPage';

const PAGE = 'https://garden.example/swap?token=secret#secret';
/**
 * In lower case, because `answerPage` lowers only the address in the request before it compares it
 * with the current account's.
 */
const ALICE = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
const BOB = '0x70997970c51812dc3a010c7d01b50e0d17dc79c8';

type Setup = { isBlocked?: boolean; type?: WalletType };

/** Opens a page. `told` records what the wallet posts to it. The mocked server rates every site as a partner. */
async function openPage({ isBlocked = false, type = 'seed_phrase' }: Setup = {}) {
  const { store } = await openTestStore();
  store.dispatch(setCurrentAccount({ address: ALICE, type } as WalletAccount));
  const scan = jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => Response.json({ data: { domain_level: 1 } }));
  const serve = jest
    .spyOn(getEngine(), 'handleAdvanced')
    .mockImplementation(async ({ id }) => ({ id, jsonrpc: '2.0', result: 'served' }));
  const told: unknown[] = [];
  const view: PageView = {
    isFirstParty: false,
    isBlocked,
    signal: new AbortController().signal,
    // Keeps pairs of origin and response, and drops the event's type.
    tell: (origin, { data }) => void told.push([origin, data]),
    askForAccount: jest.fn(async () => undefined),
  };
  // Resolves after the response has been posted, so a test can read `told` right after awaiting
  // it. The id is 7 in each request.
  const ask = (method: string, ...params: unknown[]) =>
    answerPage(PAGE, { id: 7, method, params }, view);
  return { ask, told, view, serve, scan };
}

const connect = (type: SessionType) =>
  sessionsManager.addSession({
    id: type,
    type,
    accounts: [ALICE, BOB],
    chainIds: [1],
    metadata: { name: '', origin: 'https://www.garden.example', icons: [] },
    connectMethod: 'injected',
  });

beforeEach(async () => {
  // Spies are removed first, so that the sessions are deleted by the manager's own methods.
  jest.restoreAllMocks();
  await sessionsManager.deleteAllSessions();
});

/**
 * Compared with the whole of `told`, so it also proves that there was exactly one response. The
 * error's code is left open.
 */
const refused = [['https://garden.example', expect.objectContaining({ error: expect.anything() })]];

test('a site uses the network of its session, and a partner’s site without one uses Kestrel', async () => {
  const { ask, told, serve } = await openPage();
  const getOptions = () => serve.mock.lastCall?.[0].options;
  // This session has chain 1, yet 2020 is expected below: `findPageSession` skips sessions that
  // aren't injected, so the partner level from the scan decides.
  await connect(SessionType.WALLET_CONNECT);
  await ask('eth_requestAccounts');
  expect(getOptions()).toMatchObject({
    chainId: 2020,
    clientMetadata: { url: 'https://garden.example/swap', trustedLevel: 'partner' },
  });
  // Now the page has a session of its own, and its first chain, 1, takes precedence over the
  // partner level.
  await connect(SessionType.INJECTED);
  await ask('eth_requestAccounts');
  expect(getOptions()?.chainId).toBe(1);
  expect(told.at(-1)).toEqual([
    'https://garden.example',
    { id: 7, jsonrpc: '2.0', result: 'served' },
  ]);
});

test('after the app’s start, a request waits until the stored sessions are loaded', async () => {
  const { ask, serve } = await openPage();
  // The session comes into being only while `init` runs. If it were looked up before `init` had
  // ended, the chain would be chosen without it.
  jest.spyOn(sessionsManager, 'init').mockImplementationOnce(async () => {
    await connect(SessionType.INJECTED);
  });
  await ask('eth_chainId');
  expect(serve.mock.lastCall?.[0].options.chainId).toBe(1);
});

test('the user is asked to switch only to an account that a connected site names and may use', async () => {
  const { ask, view } = await openPage();
  // No session exists yet, so the named account is ignored although it isn't the current one.
  await ask('personal_sign', 'hello', BOB);
  await connect(SessionType.INJECTED);
  // Alice is the current account, so there is nothing to switch to.
  await ask('personal_sign', 'hello', ALICE);
  // This address isn't among the session's accounts.
  await ask('personal_sign', 'hello', '0x0000000000000000000000000000000000000001');
  expect(view.askForAccount).not.toHaveBeenCalled();
  // Upper-case digits after a lower-case `0x`: the case of the letters must not keep an allowed
  // account from being recognized.
  await ask('personal_sign', 'hello', BOB.toUpperCase().replace('X', 'x'));
  expect(view.askForAccount).toHaveBeenCalledTimes(1);
});

test('a flood of requests causes one scan, and each request gets a response', async () => {
  const { ask, told, scan } = await openPage();
  // The requests overlap, so `scanOnce` gives them the same promise. It drops its entry when a
  // scan ends, so requests made one after another wouldn't share it.
  await Promise.all(Array.from({ length: 50 }, () => ask('eth_requestAccounts')));
  expect(told).toHaveLength(50);
  expect(scan).toHaveBeenCalledTimes(1);
});

test('with a watch-only account, each try to connect shows why it is refused', async () => {
  const { ask } = await openPage({ type: WalletType.ADDRESS });
  // A mere read is refused without a dialog.
  await ask('eth_chainId');
  expect(openAlerts).toHaveLength(0);
  for (let presses = 0; presses < 2; presses += 1) {
    await ask('eth_requestAccounts');
    expect(openAlerts).toHaveLength(1);
    // The alert is closed before the next try, so a count of 1 in the second round means that it
    // was shown again.
    pressAlertButton('Ok');
  }
});

test.each<[string, Setup]>([
  ['a blocked site', { isBlocked: true }],
  ['a watch-only account', { type: WalletType.ADDRESS }],
])('with %s a request is refused, not left open', async (_case, setup) => {
  const { ask, told, serve } = await openPage(setup);
  await ask('eth_chainId');
  expect(serve).not.toHaveBeenCalled();
  expect(told).toEqual(refused);
});

test('the user sees errors only of connected sites', async () => {
  const { ask, serve } = await openPage();
  const toast = jest.spyOn(Toast, 'arise').mockReturnValue(undefined);
  serve.mockResolvedValue({ jsonrpc: '2.0', error: { code: 4100, message: 'Unauthorized' } });
  // Without a session, the error goes back to the page only.
  await ask('personal_sign', 'hello', ALICE);
  expect(toast).not.toHaveBeenCalled();
  await connect(SessionType.INJECTED);
  await ask('personal_sign', 'hello', ALICE);
  expect(toast).toHaveBeenCalledTimes(1);
});

test('an error inside the wallet is answered too, without its details', async () => {
  const { ask, told, serve } = await openPage();
  // The rejection reaches the `catch` of `answerPage`, which logs it and posts a general message
  // instead.
  serve.mockRejectedValue(new Error('The disk is full'));
  await ask('eth_chainId');
  expect(told).toEqual(refused);
  expect(JSON.stringify(told)).not.toContain('disk');
});
