/*
 * Measures how much the wallet draws for a long list of sites on its browser's home. Both
 * comparisons start from the same full wallet, made by `openFullWallet`, and count instead of
 * timing, so one round is enough. One scrolls the home and compares the sites in the document with
 * those in sight. The other puts a tab in front of the home and compares what a visit there
 * redraws with what opening the home drew.
 */
import type { Browser, Page } from '@playwright/test';
import { rememberSites } from '../../e2e/browserScreens.ts';
import { openBrowser } from '../../e2e/onScreen.ts';
import { reach } from '../../e2e/reach.ts';
import { pageUrl } from '../../e2e/startWorld.ts';
import { ALICE } from '../../sandbox/chains/worldMap.ts';
import type { SandboxClient } from '../../sandbox/client.ts';
import type { Comparison } from './Comparison.ts';
import { countDrawnComponents, openCountingPage } from './countDrawnComponents.ts';
import { makeDevice } from './makeDevice.ts';

const BOOKMARKS_AND_VISITS = 50;
const DAPPS = 100;
const SITE = '[role=button]:has-text("Site")';

/** Opens a wallet that lists as many sites on its browser's home as it can. */
async function openFullWallet(browser: Browser, sandbox: SandboxClient): Promise<Page> {
  const items = Array.from({ length: DAPPS }, (_, index) => ({
    id: `${index}`,
    type: 'dapp',
    name: `Site of many ${index}`,
    social_platforms: [],
    launch_url: `http://many${index}.localhost:8082/`,
  }));
  // The paging claims a single page that holds all 100, so the app has no reason to ask for
  // another.
  const products = { json: { result: { items, paging: { total: DAPPS, page: 1, size: DAPPS } } } };
  // Has to be set before the page opens, and lasts until the reset before the next round.
  await sandbox.addFault('/manager/discovery-center/public/products', products);
  const page = await openCountingPage(browser, await makeDevice(browser, { isLocked: false }));
  await page.goto(pageUrl('services'));
  await rememberSites(page, BOOKMARKS_AND_VISITS);
  await page.waitForLoadState('networkidle');
  return page;
}

const inSight: Comparison = {
  measured: `Sites drawn on the browser's home, of ${DAPPS} dApps and ${BOOKMARKS_AND_VISITS} visits`,
  reference: 'those in sight',
  limit: 5,
  unit: 'times',
  async measure(browser, sandbox) {
    const page = await openFullWallet(browser, sandbox);
    await openBrowser(page);
    const sites = page.locator(SITE);
    await sites.last().waitFor();
    // The wheel scrolls what is under the mouse, so the mouse has to be over the list first.
    await page.mouse.move(200, 500);
    // Ten turns of 200 pixels scroll up to 2,000 pixels, with pauses in which the list can draw.
    for (let turn = 0; turn < 10; turn++) {
      await page.mouse.wheel(0, 200);
      await page.waitForTimeout(50);
    }
    await page.waitForTimeout(500);
    const counts = await sites.evaluateAll(elements => {
      // Tests one point, 40 pixels from the left edge at half height. Outside the viewport
      // `elementFromPoint` gives null, which no element contains, so sites that are scrolled away
      // or covered don't count. With 10 in sight, the limit of 5 allows 50 drawn.
      const isInSight = (element: Element) => {
        const { left, top, height } = element.getBoundingClientRect();
        return element.contains(document.elementFromPoint(left + 40, top + height / 2));
      };
      return { measured: elements.length, reference: elements.filter(isInSight).length };
    });
    await page.context().close();
    return counts;
  },
};

const behindPage: Comparison = {
  measured: "Components drawn on the browser's home by a visit in a tab in front of it",
  reference: 'by opening the home',
  limit: 0.08,
  unit: 'times',
  async measure(browser, sandbox) {
    const page = await openFullWallet(browser, sandbox);
    // Opening the home is both the reference and the setup for the visit, so it comes first
    // whatever order the round asks for.
    const reference = await countDrawnComponents(page, () => openBrowser(page));
    const store = await reach(page, 'store');
    await store.evaluate(({ dispatch }) => {
      dispatch({ type: 'browser/createTab', payload: { tabId: 'front', createdAt: 1 } });
      dispatch({ type: 'browser/setActiveTab', payload: 'front' });
    });
    // Records a visit in three steps: a bare history entry, the site's metadata, then the entry
    // again with its name. The URL serves as the id throughout, which ties them together. Its host
    // isn't among the listed dApps.
    const visit = (id: string) =>
      store.evaluate(
        ({ dispatch }, { account, url }) => {
          const meta = { now: Date.now() };
          const data = { id: url, url };
          dispatch({ type: 'browser/upsertAccountHistory', payload: { account, data }, meta });
          const told = { ...data, name: 'New', latestVisitTime: meta.now };
          dispatch({ type: 'browser/updateMetadata', payload: told, meta });
          dispatch({
            type: 'browser/updateAccountHistory',
            payload: { account, data: told },
            meta,
          });
        },
        { account: ALICE.toLowerCase(), url: `http://${id}.localhost:8082/` },
      );
    const measured = await countDrawnComponents(page, async () => {
      await visit('new');
      // Drawing can follow the dispatches with a delay, so the wait is inside the counted
      // function.
      await page.waitForTimeout(1_000);
    });
    await page.context().close();
    return { measured, reference };
  },
};

export const comparison = [inSight, behindPage];
