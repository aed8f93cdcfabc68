/*
 * Runs the session manager against a simulated disk and clock. Calling `start` again on the same
 * disk stands for a restart: the new manager has empty memory and sees only what an earlier one
 * wrote. The tests therefore compare two views, what a manager holds in memory and what a later
 * one can load. Setting `isBroken` makes reads and writes fail, which separates changes that
 * tolerate a failed write from deletions that must report it.
 */
import { type SessionRecord, SessionsManager } from './index';
import { SessionManagerEvents } from './SessionsManager';

const [ALICE, BOB] = ['0xa11ce', '0xb0b'] as const;
const page: Omit<SessionRecord, 'createdAt'> = {
  id: 'page',
  type: 'injected',
  accounts: [ALICE],
  chainIds: [2020],
  metadata: { name: 'Falcon', origin: 'https://falcon.example', icons: [] },
  connectMethod: 'injected',
};
/**
 * Shares the page's origin, so a search by hostname finds both sessions.
 */
const peer: typeof page = { ...page, id: 'topic', type: 'walletconnect', connectMethod: 'qr_code' };

/** A simulated disk that survives restarts and can fail. */
function createDisk() {
  const disk = { text: undefined as string | undefined, isBroken: false };
  const reach = () => {
    if (disk.isBroken) throw new Error('The disk failed');
  };
  const storage = {
    async get() {
      reach();
      return disk.text;
    },
    async set(_key: string, text: string) {
      reach();
      disk.text = text;
    },
  };
  // In milliseconds, so it equals 1,000 seconds. Each reading adds 1, which gives sessions
  // distinct creation times, and managers of one disk share the clock, so time goes on across
  // restarts.
  let now = 1_000_000;
  const start = () =>
    new SessionsManager({ storage, parse: text => JSON.parse(text), now: () => now++ });
  return { disk, start };
}

const list = (sessions: SessionsManager) => sessions.getAllSessions().map(({ id }) => id);

test('sessions survive a restart with their changes, unless they have expired', async () => {
  const { start } = createDisk();
  const before = start();
  // Expiry is in seconds: at the restart the clock is just past 1,000,000 ms, so 1,000 is over and
  // 2,000 is not.
  await Promise.all([
    before.addSession({ ...peer, expiry: 2_000 }),
    before.addSession(page),
    before.addSession({ ...peer, id: 'old', expiry: 1_000 }),
  ]);
  await before.updateSessionActiveAccount('page', '0xB0B');
  await before.handleCurrentChainChanged(1);
  await before.deleteSession('nobody');

  const after = start();
  await after.init();
  const newestFirst = after.getAllSessions({ sort: { createdAt: 'desc' } });
  expect(newestFirst).toMatchObject([
    { id: 'page', accounts: [BOB, ALICE], chainIds: [1, 2020] },
    { id: 'topic', accounts: [ALICE], chainIds: [1, 2020] },
  ]);
  // The page comes first although the peer was added before it.
  expect(after.getSessionsByHostname('www.falcon.example').map(({ id }) => id)).toEqual([
    'page',
    'topic',
  ]);
});

test('events are emitted once the change can be read', async () => {
  const sessions = createDisk().start();
  const told: unknown[] = [];
  for (const event of Object.values(SessionManagerEvents)) {
    // Reads the session inside the listener, which shows whether the change was made before the
    // event.
    sessions.on(event, (value?: unknown) =>
      told.push([event, value, sessions.getSession('page')?.accounts]),
    );
  }
  const added = await sessions.addSession(page);
  // The session lacks this account, so no event follows.
  await sessions.removeAccountsInSession('page', [BOB]);
  await sessions.removeAccountsInSession('page', ['0xA11CE']);
  await sessions.deleteSession('page');
  await sessions.deleteAllSessions();
  expect(told).toEqual([
    ['addSession', added, [ALICE]],
    ['updateSession', { sessionId: 'page', updatePayload: { accounts: [] } }, []],
    ['deleteSession', expect.objectContaining({ id: 'page', accounts: [] }), undefined],
    ['deleteAll', undefined, undefined],
  ]);
});

test('dApps can connect even if the stored sessions are damaged', async () => {
  const { disk, start } = createDisk();
  // Cut off in the middle, so `JSON.parse` throws.
  disk.text = '[{"id":"pa';
  await start().addSession(page);
  const after = start();
  await after.init();
  expect(list(after)).toEqual(['page']);
});

test('while the disk fails dApps can still connect, and no stored session is lost', async () => {
  const { disk, start } = createDisk();
  await start().addSession(peer);
  disk.isBroken = true;
  const sessions = start();
  await expect(sessions.init()).rejects.toThrow();
  await sessions.addSession(page);
  expect(list(sessions)).toEqual(['page']);
  // It rejects because a restart may restore the session.
  await expect(sessions.deleteSession('page')).rejects.toThrow();
  expect(list(sessions)).toEqual([]);

  disk.isBroken = false;
  // Storing first repeats the failed load, which brings back the peer's session before the disk is
  // overwritten.
  await sessions.addSession(page);
  expect(list(sessions).sort()).toEqual(['page', 'topic']);
  disk.isBroken = true;
  // A failed load doesn't stop this deletion, but the failed write rejects it.
  await expect(start().deleteAllSessions()).rejects.toThrow();
  disk.isBroken = false;
  await start().deleteAllSessions();
  expect(disk.text).toBe('[]');
});
