/*
 * Checks that a first-party page's session follows the wallet's current account, while a session
 * of another type with the same origin is left alone. Each row stores a session for 0xa while 0xb
 * is current, then renders the page.
 */
import { render } from '@testing-library/react-native';
import { sessionsManager } from 'app/connections/sessionsManager';
import { openTestStore } from 'app/shell/store/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { DAppWebView } from './DAppWebView';

jest.mock('app/platform/webView', () => ({ WebView: () => null }));
jest.mock('app/connections/ui/ActiveAccountMisMatchModal', () => ({
  ActiveAccountMisMatchModal: () => null,
}));

// Only the `type` decides the outcome: the injected session gets 0xb in front and keeps 0xa, the
// other stays unchanged.
test.each([
  ['the page itself', 'injected', ['0xb', '0xa']],
  ["a peer that gives the page's address as its own", 'walletconnect', ['0xa']],
] as const)(
  'which accounts %s knows after another became the current one',
  async (_who, type, accounts) => {
    const { store, wrapper } = await openTestStore();
    store.dispatch(setCurrentAccount({ address: '0xb', walletId: '1', nickname: '' } as never));
    // The manager is shared by both rows, so sessions of an earlier row must go first.
    await sessionsManager.deleteAllSessions();
    await sessionsManager.addSession({
      id: type,
      type,
      accounts: ['0xa'],
      chainIds: [2020],
      metadata: { name: '', origin: 'https://own.example', icons: [] },
      connectMethod: 'injected',
    });
    await render(<DAppWebView uri="https://own.example/" />, { wrapper });
    expect(sessionsManager.getSession(type)?.accounts).toEqual(accounts);
  },
);
