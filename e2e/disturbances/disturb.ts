/*
 * Supplies the random numbers and the failures for the runs that disturb the wallet. A caller
 * picks a disturbance by its key and passes it the same dice, so its random choices follow from
 * the seed too. Faults on the node and a full storage can outlast the call, so `endDisturbances`
 * must run before normal behaviour is expected.
 */
import { leaveFor } from '../onScreen.ts';
import type { World } from './sends.ts';

const NODE = '/chains/2020/';

/** A generator of random numbers from 0 to 1. The same seed gives the same numbers. */
export function startDice(seed: number) {
  let state = seed * 0x9e3779b9;
  const roll = () => {
    // `| 0` keeps the state within 32 bits. The final `>>> 0` makes the result unsigned, so a roll
    // stays below 1 and `pick` never runs past the end of a list that has items.
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
  return {
    roll,
    pick: <Item>(items: readonly Item[]) => items[Math.floor(roll() * items.length)] as Item,
  };
}
type Dice = ReturnType<typeof startDice>;

export const sleep = (ms: number) => new Promise(resolve => setTimeout(resolve, ms));

export const FULL = 'full storage';

/** Simulated failures. Each ends by itself, or with `endDisturbances`. */
export const disturbances: Record<string, (world: World, dice: Dice) => Promise<unknown>> = {
  reload: ({ page }) => page.reload(),
  lock: ({ page }) => leaveFor(page, 130),
  'lost requests': ({ sandbox }, { roll }) =>
    sandbox.addFault(NODE, { drop: 'request', times: 1 + Math.floor(roll() * 4) }),
  'lost responses': ({ sandbox }, { roll }) =>
    sandbox.addFault(NODE, { drop: 'answer', times: 1 + Math.floor(roll() * 4) }),
  'an unresponsive node': async ({ sandbox }, { roll }) => {
    await sandbox.addFault(NODE, { hold: true });
    await sleep(roll() * 17_000);
    await sandbox.clearFaults();
  },
  [FULL]: ({ page }) =>
    page.evaluate(() => {
      Storage.prototype.setItem = () => {
        throw new DOMException('Full', 'QuotaExceededError');
      };
    }),
};

export async function endDisturbances({ page, sandbox }: World) {
  await sandbox.clearFaults();
  await sandbox.rpc(2020, 'evm_setAutomine', true);
  await sandbox.rpc(2020, 'evm_mine');
  await page.evaluate(() => {
    const frame = document.body.appendChild(document.createElement('iframe'));
    // A new frame has its own `Storage` with the native `setItem`, which replaces the one that
    // throws.
    const fresh = (frame.contentWindow as unknown as typeof globalThis).Storage.prototype;
    Storage.prototype.setItem = fresh.setItem;
    frame.remove();
  });
}
