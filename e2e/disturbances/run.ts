// Checks that payments, swaps and sites' transactions are neither sent twice nor silently lost while the app, the
// device or the network fails at a random moment. A seed repeats its run, except for the machine's timing.
import type { Page } from '@playwright/test';
import { parseUnits } from 'ethers';
import { expect, test } from '../fixtures.ts';
import { button, heading, home, typeKeys, unlock } from '../onScreen.ts';
import { connect } from '../siteRequests.ts';
import { pageUrl } from '../startWorld.ts';
import { compare, type Sent } from './compare.ts';
import { disturbances, endDisturbances, FULL, sleep, startDice } from './disturb.ts';
import { SITE_SENDS, SOON, sends } from './sends.ts';

const { SEED = 1, RUNS = 12 } = process.env;
const SENDS = 8;

test.use({ device: 'pin', expectedErrors: [/^/] });

/** Waits until the wallet has no pending transaction and no swap in progress. */
const settle = (page: Page) =>
  expect
    .poll(
      () =>
        page.evaluate(() => {
          const { localActivities, dex } = globalThis.walletServices.store.getState();
          const all = Object.values(localActivities.items.entities).flatMap(({ data }) =>
            Object.values(data),
          );
          const isInProgress = all.some(({ receiptStatus = '' }) =>
            ['processing', 'confirmed'].includes(receiptStatus),
          );
          return isInProgress || dex.handlingQuote;
        }),
      { timeout: 120_000 },
    )
    .toBe(false);

for (let seed = Number(SEED); seed < Number(SEED) + Number(RUNS); seed++) {
  test(`seed ${seed}`, async ({ page, sandbox }) => {
    test.setTimeout(1_200_000);
    const said: string[] = [];
    const world = { page, sandbox, said, start: await sandbox.mark() };
    const dice = startDice(seed);
    const { roll, pick } = dice;
    await page.exposeFunction('hear', (text: string) => said.push(text));
    await page.addInitScript(listen);
    // In half of the runs the server lists no transactions, so the list shows only the wallet's own records. These runs
    // never fill the storage, since the wallet couldn't store its records then.
    const isUnlisted = seed % 2 === 1;
    const kinds = Object.keys(disturbances).filter(kind => !isUnlisted || kind !== FULL);
    await sandbox.changeSettings({ activityDelayMs: isUnlisted ? 3_600_000 : 2000 });
    await page.goto(pageUrl('services'));
    await unlock(page);
    await connect(page);

    const unseen: Sent[] = [];
    for (let turn = 1; turn <= SENDS; turn++) {
      const what = pick(Object.keys(sends));
      const { decimals, prepare } = sends[what] as (typeof sends)[string];
      const amount = `${1 + turn / 100}`;
      const press = await prepare(world, amount);
      if (roll() < 0.3) await sandbox.rpc(2020, 'evm_setAutomine', false);
      said.length = 0;
      const troubles = Array.from({ length: roll() < 0.4 ? 2 : 1 }, () => ({
        kind: pick(kinds),
        afterMs: Math.round(roll() ** 2 * 3000),
      }));
      const [isPressed] = await Promise.all([
        press().then(
          () => true,
          () => false,
        ),
        ...troubles.map(async ({ kind, afterMs }) => {
          await sleep(afterMs);
          // Another disturbance may have reloaded the page.
          await disturbances[kind]?.(world, dice).catch(() => undefined);
        }),
      ]);
      await sleep(roll() * 2000);

      // Sometimes the next transaction starts while this one is still pending.
      const isLeftAlone = turn < SENDS && roll() < 0.3;
      if (!isLeftAlone) await endDisturbances(world);
      const isRestarted = isLeftAlone || roll() < 0.5;
      if (isRestarted) await page.reload();
      await page.getByRole('heading').first().waitFor();
      if (await heading(page, 'Enter PIN code').isVisible()) await typeKeys(page, '123456');
      // The lock hides a site's sheet but keeps its request, so the sheet is shown again.
      if (what === SITE_SENDS && !isRestarted) {
        const isAskedAgain = button(page, 'Confirm').click(SOON);
        await isAskedAgain.then(
          () => said.push('It is asked again'),
          () => undefined,
        );
      }
      const all = [...troubles.map(({ kind, afterMs }) => `${kind} after ${afterMs} ms`)];
      if (isRestarted) all.push('a restart');
      unseen.push({
        story: `${seed}.${turn} ${what}: ${all.join(', ')}`,
        units: parseUnits(amount, decimals),
        mayBeLost: !isPressed || isRestarted || troubles.some(({ kind }) => kind === 'reload'),
        said: [...new Set(said)],
      });
      if (isLeftAlone) {
        await sandbox.clearFaults();
        await home(page).waitFor();
        continue;
      }
      await settle(page);
      unseen.at(-1)?.said.push(...said);
      await page.reload();
      await unlock(page);
      await compare(world, unseen.splice(0), isUnlisted);
      await page.getByRole('tab', { name: 'Home' }).click();
    }
  });
}

/** Runs in the page. Reports every text on the screen that looks like a failure. */
function listen(): void {
  const { hear } = globalThis as unknown as { hear: (text: string) => void };
  const failure =
    /fail|wrong|error|try again|not confirmed|insufficient|too low|nothing was (paid|sent)/i;
  new MutationObserver(changes => {
    for (const { target, addedNodes } of changes) {
      for (const node of [target, ...addedNodes]) {
        const text =
          node.nodeType === Node.TEXT_NODE || addedNodes.length > 0 ? node.textContent : '';
        if (text && text.length < 200 && failure.test(text)) hear(text);
      }
    }
  }).observe(document, { subtree: true, childList: true, characterData: true });
}
