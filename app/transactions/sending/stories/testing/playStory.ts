import type { RootState } from 'app/shell/store/store';
import { findBrokenPromises, findFalseRecords } from './promises';
import { MINUTE_MS, SimulatedUser } from './SimulatedUser';
import type { Story } from './story';
import { World } from './World';

interface Course {
  /** The promises that the wallet has broken. */
  complaints: string[];
  /** What has happened, line by line. */
  log: string[];
}

/** Runs a story on a new phone, with a fake clock. `state` is the state of a new install. */
export async function playStory(story: Story, state: RootState): Promise<Course> {
  const world = new World(story);
  const { clock, network, log } = world;
  const { setTimeout, clearTimeout, fetch } = globalThis;
  const { now } = Date;
  Object.assign(globalThis, {
    setTimeout: (run: (...values: unknown[]) => void, ms = 0, ...values: unknown[]) =>
      clock.inApp(ms, () => run(...values)),
    clearTimeout: clock.cancel,
    fetch: network.fetch,
  });
  Date.now = () => clock.now;
  try {
    return { complaints: await findComplaints(story, world, state), log };
  } finally {
    Object.assign(globalThis, { setTimeout, clearTimeout, fetch });
    Date.now = now;
  }
}

async function findComplaints({ steps }: Story, world: World, state: RootState): Promise<string[]> {
  const { clock, network, chain, note } = world;
  const user = await SimulatedUser.begin(world, { texts: new Map(), state });
  const complaints = new Set<string>();
  const complain = (texts: Iterable<string>) => {
    for (const text of texts) {
      if (!complaints.has(text)) note(`! ${text}`);
      complaints.add(text);
    }
  };
  for (const { waitMs, event } of steps) {
    await clock.pass(waitMs);
    complain(findFalseRecords(user, world));
    await user[event.what](event as never);
  }
  network.recover();
  const wellAt = clock.now;
  // Gives all transactions the time to be broadcast, and mined or dropped.
  for (let rounds = 0; rounds < 220 && !(rounds > 3 && user.isQuiet); rounds += 1) {
    await clock.pass(rounds < 40 ? 4_000 : MINUTE_MS / 2);
    chain.mine();
    complain(findFalseRecords(user, world));
  }
  // Each start looks up the transactions that seemed never to have reached their chain.
  if (user.isQuiet) await user.restart();
  await clock.pass(MINUTE_MS);
  complain(findBrokenPromises(user, world, wellAt));
  return [...complaints];
}
