/*
 * Renders the first-party page with a mocked web view, which keeps its props so that the tests can
 * play the part of the web page. The first test checks which session follows the wallet's current
 * account. The second sends requests and follows links by calling the captured callbacks, then
 * looks at the injected scripts and the little browser's state.
 */
import { render, waitFor } from '@testing-library/react-native';
import { sessionsManager } from 'app/connections/sessionsManager';
import type { WebViewProps } from 'app/platform/webView/types';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { addWallet } from 'app/wallets/state/walletSlice';
import { WalletType } from 'kits/wallet/WalletType';
import type { RefObject } from 'react';
import { FirstPartyPage } from './FirstPartyPage';

/**
 * The props of the latest render, through which the second test reaches the page's callbacks and
 * ref.
 */
let view: WebViewProps;
jest.mock('app/platform/webView', () => ({
  WebView(props: WebViewProps) {
    view = props;
    return null;
  },
}));
/**
 * The component gets this same object at each render and asks `isFocused` only when a link is
 * followed, so a test can change the focus by replacing the method, without another render. Jest
 * hoists the mocks above this line, so the factory may read the object only once the hook is
 * called.
 */
const mockNavigation = { isFocused: () => true };
jest.mock('app/core/navigation/useNavigation', () => ({ useNavigation: () => mockNavigation }));
jest.mock('../page/ActiveAccountMisMatchModal', () => ({
  ActiveAccountMisMatchModal: () => null,
}));

// Each session starts with `0xa` while `0xb` is current. A followed session puts `0xb` first and
// keeps `0xa` behind it; in the other two cases the list must stay as it was.
test.each([
  ["the page's own session", 'injected', true, ['0xb', '0xa']],
  ["a WalletConnect peer that claims the page's URL", 'walletconnect', true, ['0xa']],
  ["the page's own session, if the wallet no longer has that account", 'injected', false, ['0xa']],
] as const)(
  'the accounts of a session after another account became the current one: %s',
  async (_who, type, isHeld, accounts) => {
    const { store, wrapper } = await openTestStore();
    const account = {
      address: '0xb',
      walletId: '1',
      nickname: '',
      type: WalletType.SEED_PHRASE,
      index: 0,
      hdPath: '',
    };
    const wallet = { id: '1', type: WalletType.SEED_PHRASE, nickname: '', addresses: ['0xb'] };
    if (isHeld) store.dispatch(addWallet({ wallet, accounts: [account] }));
    // Made current even when it wasn't added to the store, which is the state while a wallet is
    // being removed.
    store.dispatch(setCurrentAccount(account));
    // The manager is shared by the three cases, so sessions of an earlier one have to go first.
    await sessionsManager.deleteAllSessions();
    await sessionsManager.addSession({
      id: type,
      type,
      accounts: ['0xa'],
      chainIds: [2020],
      metadata: { name: '', origin: 'https://own.example', icons: [] },
      connectMethod: 'injected',
    });
    await render(<FirstPartyPage uri="https://own.example/" />, { wrapper });
    expect(sessionsManager.getSession(type)?.accounts).toEqual(accounts);
  },
);

test('requests count only from the page’s own origin, and its links open only while it is in front', async () => {
  const { store, wrapper } = await openTestStore();
  await render(<FirstPartyPage uri="https://own.example/" />, { wrapper });
  const injectJavaScript = jest.fn();
  // The mocked view never fills its ref, so a handle is put there by hand to catch the answers
  // that the bridge injects.
  (view.ref as RefObject<unknown>).current = { injectJavaScript };
  const ask = (origin: string, id: string) =>
    view.onMessage?.({
      url: `${origin}/`,
      data: JSON.stringify({ type: 'json-rpc', origin, payload: { id, method: 'eth_chainId' } }),
    });
  // The foreign request goes first, so it has had its chance of an answer by the time the first
  // script is injected.
  ask('https://challenge.example', 'foreign');
  ask('https://own.example', 'own');
  await waitFor(() => expect(injectJavaScript).toHaveBeenCalled());
  expect(injectJavaScript.mock.calls.join()).toContain('"own"');
  expect(injectJavaScript.mock.calls.join()).not.toContain('"foreign"');

  // The link is refused in the page itself in both cases; only the little browser's state tells
  // them apart.
  const follow = () => {
    expect(view.shouldLoad?.('https://other.example/')).toBe(false);
    return store.getState().browser.littleBrowser;
  };
  // The unfocused case has to come first: once a link has opened the little browser, its state
  // would no longer be null.
  mockNavigation.isFocused = () => false;
  expect(follow()).toBeNull();
  mockNavigation.isFocused = () => true;
  expect(follow()).toMatchObject({ initialUri: 'https://other.example/' });
});
