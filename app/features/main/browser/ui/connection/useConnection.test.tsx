/*
 * Checks that `usePageSession` goes by the type of a session and not just by its host.
 */
import { renderHook } from '@testing-library/react-native';
import { sessionsManager } from 'app/connections/sessionsManager';
import { ConnectMethod, SessionType } from 'kits/dapp';
import { usePageSession } from './useConnection';

test('a dApp on another device that claims a page’s URL isn’t taken for the page', async () => {
  // Both sessions claim the same origin, so only their type tells them apart.
  const connect = (id: string, type: SessionType) =>
    sessionsManager.addSession({
      id,
      type,
      accounts: [],
      chainIds: [],
      metadata: { name: id, origin: 'https://bank.example', icons: [] },
      connectMethod: ConnectMethod.INJECTED,
    });
  const findSession = async () => {
    const { result, unmount } = await renderHook(() =>
      usePageSession('https://www.bank.example/a'),
    );
    await unmount();
    return result.current?.id;
  };
  await connect('peer', SessionType.WALLET_CONNECT);
  expect(await findSession()).toBeUndefined();
  await connect('page', SessionType.INJECTED);
  expect(await findSession()).toBe('page');
});
