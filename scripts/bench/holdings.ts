/*
 * Opens the home screen of a wallet and makes three comparisons with it: chain reads for added
 * tokens, the time until the list is filled, and the components that a new price renders.
 * `openHome` returns a page that counts renders and has come to rest, so what is counted
 * afterwards belongs to the step under test. `filledList` opens its own page instead, because it
 * has to watch the loading itself. The functions that run in the page reach the wallet through
 * `globalThis.walletServices`.
 */
import type { Browser, Page, Request } from '@playwright/test';
import type {} from '../../e2e/pages/services.tsx';
import { pageUrl } from '../../e2e/startWorld.ts';
import { CROESUS, CROESUS_MNEMONIC } from '../../sandbox/chains/croesus.ts';
import type { Comparison } from './Comparison.ts';
import { countDrawnComponents, openCountingPage, waitForRest } from './countDrawnComponents.ts';
import { makeDevice } from './makeDevice.ts';

const OWN_TOKENS = 250;
const SLOW_MS = 1_000;
const PRICES = '/proxy/v3/public/fiat/tokens';

/** Opens the home screen of Croesus, whose wallet has no lock. */
export async function openHome(browser: Browser): Promise<Page> {
  // The page gets a copy of this stored data, so the wallet is there from the first load and no
  // PIN is asked for.
  const device = await makeDevice(browser, { seedPhrase: CROESUS_MNEMONIC, isLocked: false });
  const page = await openCountingPage(browser, device);
  await page.goto(pageUrl('services'));
  await page.getByRole('listitem').first().waitFor();
  await waitForRest(page);
  return page;
}

const reads: Comparison = {
  measured: `Reads of a chain for ${OWN_TOKENS} tokens that the user added`,
  reference: 'one for each hundred of them',
  limit: 1,
  unit: 'times',
  async measure(browser, sandbox) {
    const page = await openHome(browser);
    await page.evaluate(addOwnTokens, { owner: CROESUS.toLowerCase(), count: OWN_TOKENS });
    // Set after the tokens are added, so that only requests from here on count. `evaluate` waits
    // for the promise of `reloadTokens`, so the list is read after the reload has ended.
    const mark = await sandbox.mark();
    await page.evaluate(() => globalThis.walletServices.reloadTokens());
    const asked = (await sandbox.requestsSince(mark)).filter(({ url }) =>
      url.startsWith('/chains/'),
    );
    await page.context().close();
    return {
      measured: asked.flatMap(({ body }) => JSON.parse(body)).length,
      reference: Math.ceil(OWN_TOKENS / 100),
    };
  },
};

/** The same, with `count` custom tokens more. */
export async function openFullHome(browser: Browser, count: number): Promise<Page> {
  // The tokens are added once the page is at rest, and the reload makes the wallet fetch their
  // balances. There is no second wait for rest, so the page may still be rendering when this
  // returns.
  const page = await openHome(browser);
  await page.evaluate(addOwnTokens, { owner: CROESUS.toLowerCase(), count });
  await page.evaluate(async () => void (await walletServices.reloadTokens()));
  return page;
}

/** Runs in the page. */
function addOwnTokens({ owner: account, count }: { owner: string; count: number }): void {
  // `evaluate` sends this function to the page as text. It can't use the constants of this module
  // and gets its values as an argument.
  const { store } = globalThis.walletServices;
  const { rpcUrl } = store.getState().chainConfigs.chainConfigs.entities[2020] ?? {};
  const batch = Array.from({ length: count }, (_, index) => {
    // The digits are padded with `e`, which is also a hexadecimal digit, so each address has 40 of
    // them and none occurs twice. The first ends in `e1`, and the 250th in `e250`.
    const address = `0x${String(index + 1).padStart(40, 'e')}`;
    return { account, sigId: `${rpcUrl}_${address}`, configId: '2020', address, decimals: '18' };
  });
  store.dispatch({ type: 'portfolio/batchCustomTokens', payload: { account, batch } });
}

const filledList: Comparison = {
  measured: 'From the home screen to its filled list, with slow servers',
  reference: 'fetching the balances, then their prices',
  limit: 1.2,
  unit: 'ms',
  async measure(browser, sandbox) {
    const device = await makeDevice(browser, { seedPhrase: CROESUS_MNEMONIC, isLocked: false });
    const page = await browser.newPage({ storageState: device });
    const asked: Request[] = [];
    // Listens before the navigation, so that the first requests aren't missed.
    page.on('request', request => {
      if (/portfolio\/balance$|fiat\/tokens$/.test(request.url())) asked.push(request);
    });
    // Added after `makeDevice`, so that creating the wallet isn't slowed down.
    await sandbox.addFault('/', { delayMs: SLOW_MS });
    await page.goto(pageUrl('services'), { waitUntil: 'commit' });
    const measured = await page.evaluate(timeList);
    await page.waitForLoadState('networkidle');
    // Only the first two matching requests are kept. Later refreshes would make the reference
    // longer.
    const requests = asked.slice(0, 2).map(request => ({
      url: request.url(),
      headers: request.headers(),
      body: request.postData(),
    }));
    // Repeats the requests in the same page while the delay is still in force, so that both times
    // include it.
    const reference = await page.evaluate(timeAnswers, requests);
    await page.context().close();
    return { measured, reference };
  },
};

/** Runs in the page. */
function timeList(): Promise<number> {
  return new Promise(resolve => {
    let start = 0;
    const look = () => {
      const title = document.querySelector('[role=heading]')?.textContent;
      // The time starts at the first frame with this title and isn't reset afterwards. If a list
      // item appears before the title, `start` is still 0, and the time counts from the
      // navigation.
      if (!start && title === 'Portfolio') start = performance.now();
      if (document.querySelector('[role=listitem]')) resolve(performance.now() - start);
      else requestAnimationFrame(look);
    };
    look();
  });
}

/** Runs in the page. */
async function timeAnswers(requests: (RequestInit & { url: string })[]): Promise<number> {
  const start = performance.now();
  for (const { url, ...request } of requests) {
    // One request waits for the other's whole answer, so their delays add up: two answers of 1,000
    // ms take about 2,000 ms. The recorded requests carry no method, so it is given here.
    await (await fetch(url, { ...request, method: 'POST' })).json();
  }
  return performance.now() - start;
}

const newPrice: Comparison = {
  measured: 'Components drawn by the new price of one token',
  reference: 'by new prices of all',
  limit: 0.18,
  unit: 'times',
  async measure(browser, sandbox) {
    const page = await openHome(browser);
    const reload = () => page.evaluate(async () => void (await walletServices.reloadTokens()));
    // The wait for the response is set up before the reload starts, or a fast answer could be
    // missed.
    const [answer] = await Promise.all([page.waitForResponse(`**${PRICES}`), reload()]);
    const { items }: { items: { usd_price: number }[] } = (await answer.json()).data;
    // Pairs the path of each price in the answer with a price 0.1% higher: 2 at index 0 becomes
    // `/data/items/0/usd_price` with 2.002.
    const prices = items.map(({ usd_price }, index) => [
      `/data/items/${index}/usd_price`,
      usd_price * 1.001,
    ]);
    // The changed prices have to be in place before `reload` asks for them. The count covers the
    // reload and the moment after it, when the new prices are rendered.
    const countNew = async (changed: typeof prices) => {
      await sandbox.addFault(`/manager${PRICES}`, { set: Object.fromEntries(changed), times: 1 });
      return countDrawnComponents(page, reload);
    };
    const measured = await countNew(prices.slice(0, 1));
    const reference = await countNew(prices);
    await page.context().close();
    return { measured, reference };
  },
};

export const comparison = [reads, filledList, newPrice];
