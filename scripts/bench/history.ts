/*
 * Makes two comparisons on the Activity tab: the rows that are in the document after scrolling
 * through a long history against those in sight, and the requests that opening a swap's details
 * causes. Both prepare the sandbox before `openTab`, so that the history is in place when the page
 * first asks for it.
 */
import type { Browser, Page } from '@playwright/test';
import { pageUrl } from '../../e2e/startWorld.ts';
import { ALICE } from '../../sandbox/chains/worldMap.ts';
import type { SandboxClient } from '../../sandbox/client.ts';
import type { Comparison } from './Comparison.ts';
import { makeDevice } from './makeDevice.ts';

const ENTRIES = 5_000;
/**
 * Matches the labels that `rows` gives its entries, so that other buttons aren't counted.
 */
const ROW = '[role=button]:has-text("Entry ")';

async function openTab(browser: Browser): Promise<Page> {
  const storageState = await makeDevice(browser, { isLocked: false });
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, storageState });
  await page.goto(pageUrl('services'));
  await page.getByRole('tab', { name: 'Activity' }).click();
  return page;
}

const rows: Comparison = {
  measured: `Rows drawn of a history of ${ENTRIES}`,
  reference: 'rows in sight',
  limit: 7,
  unit: 'times',
  async measure(browser, sandbox) {
    const items = Array.from({ length: ENTRIES }, (_, index) => ({
      tx_hash: `0x${index}`,
      chain_id: 2020,
      decoded_label: `Entry ${index}`,
    }));
    await sandbox.addFault('/manager/proxy/v3/public/activities', { json: { data: { items } } });
    const page = await openTab(browser);
    const drawn = page.locator(ROW);
    // Waits for the first row and puts the mouse over the list, where the wheel then takes effect.
    await drawn.first().hover();
    // The list grows while it is scrolled.
    for (let turn = 0; turn < 50; turn++) {
      // The 50 turns ask for 25,000 pixels in total.
      await page.mouse.wheel(0, 500);
      await page.waitForTimeout(50);
    }
    await page.waitForTimeout(500);
    const counts = await drawn.evaluateAll(elements => {
      const isInSight = (element: Element) => {
        const { left, top, height } = element.getBoundingClientRect();
        // Outside the viewport `elementFromPoint` returns null, and `contains(null)` is false, so
        // rows that are scrolled away or covered don't count. For a row at left 16 and top 100
        // with a height of 60, the point is (96, 130).
        return element.contains(document.elementFromPoint(left + 80, top + height / 2));
      };
      return { measured: elements.length, reference: elements.filter(isInSight).length };
    });
    await page.close();
    return counts;
  },
};

const details: Comparison = {
  measured: "Requests caused by opening an entry's details",
  reference: 'its prices, and two reads of the chain for the name of each address',
  limit: 0.7,
  unit: 'times',
  async measure(browser, sandbox) {
    await sandbox.changeSettings({ pastActivities: { [ALICE]: 8 } });
    const page = await openTab(browser);
    const swap = page.getByRole('button', { name: /^Swap/ });
    await swap.waitFor();
    // By then the work that the start postpones is done.
    await page.waitForTimeout(4_000);
    await page.waitForLoadState('networkidle');
    const questions = await countQuestions(sandbox, async () => {
      await swap.click();
      await page.getByText('Gas fee').waitFor();
      await page.waitForLoadState('networkidle');
      // If the network was already idle, the wait above ends at once. This pause takes in requests
      // that start later.
      await page.waitForTimeout(1_000);
    });
    await page.close();
    // One request for the prices and two reads for each of two addresses make 5.
    return { measured: questions, reference: 5 };
  },
};

/** Counts each call of a JSON-RPC batch, but no images and no analytics. */
async function countQuestions(sandbox: SandboxClient, act: () => Promise<void>): Promise<number> {
  const mark = await sandbox.mark();
  await act();
  const asked = (await sandbox.requestsSince(mark)).filter(
    ({ url }) => !/^\/(images|collector)\//.test(url),
  );
  // A request without a body counts as one, because `{}` is a single object. A batch of three
  // calls counts as three.
  return asked.flatMap(({ body }) => JSON.parse(body || '{}')).length;
}

export const comparison = [rows, details];
