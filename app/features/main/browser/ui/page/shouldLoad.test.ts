/*
 * Checks what `shouldLoad` does with links that lead out of the page: some go to the system
 * through `links.open`, others connect a dApp through `establishWCConnection`. The time of the
 * last permitted link is kept in the module and outlives a test. Each later test therefore moves
 * the mocked clock by its own offset, far enough from the others that the pause of 2000 ms doesn't
 * hold back its first link.
 */
import { waitFor } from '@testing-library/react-native';
import { actionQueue } from 'app/connections/actionQueue';
import * as pairing from 'app/connections/walletConnect/establishWCConnection';
import { readPageLink } from 'app/connections/walletConnect/pageLinks';
import { setInitialized } from 'app/connections/walletConnect/walletConnectSlice';
import { links } from 'app/platform/links';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { ConnectMethod } from 'kits/dapp';
import { shouldLoad } from './shouldLoad';

const PAGE = 'https://falcon.example';
const follow = (url = 'tg:falcon') => shouldLoad(url, async () => PAGE);

afterEach(() => jest.restoreAllMocks());

test('a page that leads to an app again and again opens it only once, and never behind a prompt', async () => {
  await openTestStore();
  const open = jest.spyOn(links, 'open').mockResolvedValue();
  // Only the first call opens the app, as the other two fall into the pause. The result is `false`
  // each time, because the web view mustn't load such a link in either case.
  expect([follow(), follow(), follow()]).toEqual([false, false, false]);
  expect(open).toHaveBeenCalledTimes(1);

  // The pause is over at this time, so only the queued action can hold the link back.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
  actionQueue.addAction({ type: 'session_request', payload: {}, metadata: {} });
  follow();
  expect(open).toHaveBeenCalledTimes(1);
  actionQueue.reset();
  // The clock still stands at the same value. The link opens because a refused one doesn't start a
  // new pause.
  follow();
  expect(open).toHaveBeenCalledTimes(2);

  // The clock is set back.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() - 3_600_000);
  // The last link now lies an hour in the future. A plain difference would be negative, thus below
  // 2000, and would block links for that hour.
  follow();
  expect(open).toHaveBeenCalledTimes(3);
});

test('a frame can’t connect a dApp in the name of the page around it, nor block that page’s own links', async () => {
  await openTestStore();
  const open = jest.spyOn(links, 'open').mockResolvedValue();
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 240_000);
  const readOrigin = jest.fn(async () => PAGE);
  const uri = 'wc:7f6e504b@2?relay-protocol=irn&symKey=587d5484';
  // Both forms are tried: the bare `wc:` URI, and a web address whose host is `wc`.
  for (const link of [uri, `https://wc/?uri=${encodeURIComponent(uri)}`]) {
    expect(shouldLoad(link, readOrigin, false)).toBe(false);
  }
  expect(readOrigin).not.toHaveBeenCalled();
  // Follows at the same mocked time and still opens, since links of frames are turned away before
  // they can start the pause.
  expect(shouldLoad(uri, readOrigin, true)).toBe(false);
  await waitFor(() => expect(open).toHaveBeenCalledTimes(1));
});

test('a link to a dApp that returns through the system is still attributed to its page', async () => {
  await openTestStore();
  // `opened` resolves with the link that is handed to the system, which happens only after the
  // page's origin has been read.
  const { promise: opened, resolve } = Promise.withResolvers<string>();
  jest.spyOn(links, 'open').mockImplementation(async link => resolve(link));
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 120_000);
  const uri = 'wc:7f6e504b@2?relay-protocol=irn&symKey=587d5484';
  expect(follow(uri)).toBe(false);
  const marked = new URL(await opened);
  expect(readPageLink(marked)).toEqual({ uri, method: ConnectMethod.INJECTED, page: PAGE });
  // Another app may claim a page.
  marked.searchParams.set('page', '1');
  expect(readPageLink(marked).page).toBeUndefined();
});

test("a page's link to the wallet connects its dApp, even if the WalletConnect URI isn't encoded", async () => {
  const { store } = await openTestStore();
  // The connection waits for the client's initialization, so without this it would never be made
  // here.
  store.dispatch(setInitialized(true));
  const connect = jest.spyOn(pairing, 'establishWCConnection').mockResolvedValue();
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 360_000);
  // Each bare `&` would normally begin a new parameter of the outer link. The URI must arrive
  // whole, with `%26` still encoded.
  const uri = 'wc:7f6e504b@2?relay-protocol=irn&symKey=587d5484&back=a%26b';
  expect(follow(`ravuvedazavar://wc?uri=${uri}`)).toBe(false);
  await waitFor(() => expect(connect).toHaveBeenCalledWith(uri, ConnectMethod.INJECTED, PAGE));
});
