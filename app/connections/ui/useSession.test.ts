/*
 * Runs `useSession` for one host against the shared `sessionsManager` while sessions of two hosts
 * are added, changed and deleted. The callbacks write to one list, so the final check covers their
 * order as well as their number.
 */
import { renderHook } from '@testing-library/react-native';
import { act } from 'react';
import { sessionsManager } from '../sessionsManager';
import { useSession } from './useSession';

const connect = (id: string, host: string) =>
  sessionsManager.addSession({
    id,
    type: 'injected',
    accounts: ['0xa11ce'],
    chainIds: [2020],
    metadata: { name: '', origin: `https://${host}`, icons: [] },
    connectMethod: 'injected',
  });

test("the callbacks report each change of the host's session, and ignore other hosts", async () => {
  const told: unknown[] = [];
  const callbacks = {
    onSessionAdded: ({ id }: { id: string }) => told.push(id),
    onSessionUpdated: (changes: object) => told.push(changes),
    onSessionDeleted: () => told.push('gone'),
  };
  const { result, unmount } = await renderHook(() =>
    useSession({ hostname: 'falcon.example', callbacks }),
  );
  await act(async () => {
    await connect('page', 'www.falcon.example');
    await connect('other', 'heron.example');
    await sessionsManager.updateSession('other', { chainIds: [1] });
    await sessionsManager.updateSession('page', { chainIds: [1] });
  });
  expect(result.current?.chainIds).toEqual([1]);
  await act(async () => {
    await sessionsManager.deleteSession('other');
    await sessionsManager.deleteSession('page');
    await sessionsManager.deleteAllSessions();
  });
  expect(result.current).toBeUndefined();
  await unmount();
  await connect('page', 'falcon.example');
  // The second 'gone' comes from `deleteAllSessions`, which reports even though the session no
  // longer exists. The connection made after unmounting adds nothing.
  expect(told).toEqual(['page', { chainIds: [1] }, 'gone', 'gone']);
});
