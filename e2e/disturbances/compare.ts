import type { Page } from '@playwright/test';
import { keccak256, toBeHex } from 'ethers';
import { ALICE } from '../../sandbox/chains/worldMap.ts';
import type { SandboxClient } from '../../sandbox/client.ts';
import { expect } from '../fixtures.ts';
import { button } from '../onScreen.ts';
import type { World } from './sends.ts';

/** The selector of `approve`, which the wallet may call before a swap. */
const APPROVE = '0x095ea7b3';

export interface Sent {
  story: string;
  units: bigint;
  /** True if the transaction may be missing: its button wasn't pressed, or a restart ended it before it was signed. */
  mayBeLost: boolean;
  said: string[];
}

interface Mined {
  hash: string;
  input: string;
  value: string;
}

/** The account's transactions in the last 100 blocks, with their outcomes, newest first. */
export async function readChain(sandbox: SandboxClient) {
  const newest = Number(await sandbox.rpc(2020, 'eth_blockNumber'));
  const sent = [];
  for (let number = newest; number > Math.max(0, newest - 100); number--) {
    const block = await sandbox.rpc(2020, 'eth_getBlockByNumber', toBeHex(number), true);
    const { transactions } = block as { transactions: (Mined & { from: string })[] };
    for (const transaction of transactions.toReversed()) {
      if (transaction.from.toLowerCase() !== ALICE.toLowerCase()) continue;
      const receipt = await sandbox.rpc(2020, 'eth_getTransactionReceipt', transaction.hash);
      const isGood = (receipt as { status: string }).status === '0x1';
      sent.push({ ...transaction, outcome: isGood ? 'Succeeded' : 'Failed' });
    }
  }
  return sent;
}

/**
 * The hashes of all signed transactions that the wallet has tried to broadcast, whether or not they reached the chain.
 */
async function readBroadcast({ sandbox, start }: World) {
  const bodies = (await sandbox.requestsSince(start)).map(({ body }) => body);
  const signed = bodies
    .filter(body => body.includes('eth_sendRawTransaction'))
    .flatMap(body => body.match(/0x[\da-f]{150,}/g) ?? []);
  return [...new Set(signed)].map(bytes => keccak256(bytes));
}

/** The hash and the outcome of each activity in the list, as its details show them. */
async function readList(page: Page, atLeast: number) {
  await page.getByRole('tab', { name: 'Activity' }).click();
  const rows = page.getByRole('button', { name: /\d\d:\d\d$/ });
  await rows.or(page.getByText('No activities yet')).first().hover();
  // The list renders its last rows a little later.
  await expect.poll(() => rows.count()).toBeGreaterThanOrEqual(atLeast);
  const told = [];
  for (const row of await rows.all()) {
    await row.click();
    const copy = page.getByRole('button', { name: 'Copy transaction hash' });
    await copy.hover();
    const hash = (await copy.getAttribute('aria-label'))?.split(' ').at(-1);
    const outcome = page.getByText(/^(Succeeded|Failed|Dropped)$/).filter({ visible: true });
    told.push({ hash, outcome: await outcome.last().innerText() });
    await button(page, 'Back').click();
    await copy.waitFor({ state: 'hidden' });
  }
  return told;
}

/** Fails unless the chain, the activity list and the details agree. */
export async function compare(world: World, sent: Sent[], isUnlisted: boolean) {
  const { page, sandbox } = world;
  const mined = await readChain(sandbox);
  for (const { story, units, mayBeLost, said } of sent) {
    const paid = mined.filter(
      ({ input, value }) =>
        BigInt(value) === units ||
        (input.includes(toBeHex(units, 32).slice(2)) && !input.startsWith(APPROVE)),
    );
    console.log(`${story}: ${paid.map(({ outcome }) => outcome).join() || 'nothing'} ${said}`);
    expect.soft(paid.length, `${story}: sent more than once`).toBeLessThanOrEqual(1);
    if (paid.length === 0 && !mayBeLost) {
      expect.soft(said, `${story}: lost, and no failure was shown`).not.toEqual([]);
    }
  }
  const stories = sent.map(({ story }) => story).join('; ');
  const list = await readList(page, mined.length);
  const listed = list.map(({ hash }) => hash);
  if (isUnlisted) {
    expect.soft(listed, stories).toEqual(expect.arrayContaining(await readBroadcast(world)));
  }
  const onChain = list.filter(({ outcome }) => outcome !== 'Dropped');
  const toComparable = ({ hash, outcome }: { hash?: string; outcome: string }) =>
    `${hash} ${outcome}`;
  expect(onChain.map(toComparable).sort(), stories).toEqual(mined.map(toComparable).sort());
}
