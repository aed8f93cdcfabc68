/*
 * Follows a pressed link from `usePageLinks` through the real `shouldLoad` to the mocked
 * `establishWCConnection`. The injected script runs in a Node context, where it posts its word
 * into `told`. The test then passes that word to `hearPage` with the page's URL, whose origin must
 * reach the connection. No connection may be made until the client is marked as initialized.
 */
import { runInNewContext } from 'node:vm';
import { renderHook, waitFor } from '@testing-library/react-native';
import { establishWCConnection } from 'app/connections/walletConnect/establishWCConnection';
import { setInitialized } from 'app/connections/walletConnect/walletConnectSlice';
import { store } from 'app/core/store/access';
import type { WebViewHandle } from 'app/platform/webView/types';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { ConnectMethod } from 'kits/dapp';
import { usePageLinks } from './usePageLinks';

jest.mock('app/connections/walletConnect/establishWCConnection', () => ({
  establishWCConnection: jest.fn(async () => undefined),
}));
// The test decides when the client is ready.
jest.mock('app/connections/walletConnect/openWalletClient', () => ({
  openWalletClient: () => new Promise(() => {}),
}));

const URI = 'wc:7f6e504b@2?relay-protocol=irn&symKey=587d5484';

test('a link to a dApp is attributed to the page that contains it, and a page that has replaced it doesn’t answer', async () => {
  await openTestStore();
  const told: string[] = [];
  const ReactNativeWebView = { postMessage: (text: string) => told.push(text) };
  // Starts as a page that has just replaced the one with the link, so the script must stay silent.
  const window = { ReactNativeWebView, isUnconfirmed: true };
  // Runs synchronously, so `told` is filled as soon as `follow` returns.
  const injectJavaScript = (script: string) => void runInNewContext(script, { window });
  const view = { current: { injectJavaScript } as WebViewHandle };
  const { result } = await renderHook(() => usePageLinks(view));
  const follow = () => result.current.shouldLoad(`https://wc/?uri=${encodeURIComponent(URI)}`);

  expect(follow()).toBe(false);
  expect(told).toEqual([]);

  // The first link has started the pause between links, although nobody answered its question.
  // Without this jump, the second would be dropped.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
  window.isUnconfirmed = false;
  follow();
  const [data = ''] = told;
  // A message that isn't the awaited word is left to other listeners, and the question stays open.
  expect(result.current.hearPage({ url: 'https://bank.example/', data: 'other' })).toBe(false);
  expect(result.current.hearPage({ url: 'https://falcon.example/game', data })).toBe(true);
  // Lets the pending promise callbacks run, so that a connection made too early would be noticed.
  await new Promise(setImmediate);
  expect(establishWCConnection).not.toHaveBeenCalled();

  // The link was pressed before the client was ready.
  store.dispatch(setInitialized(true));
  await waitFor(() => expect(establishWCConnection).toHaveBeenCalledTimes(1));
  expect(establishWCConnection).toHaveBeenCalledWith(
    URI,
    ConnectMethod.INJECTED,
    'https://falcon.example',
  );
});
