/*
 * Confronts the wallet's browser with sites that lie, nest, flood, hang or fail, and checks both
 * what the user sees and what the site gets back. The tests open a sandbox site in a tab with
 * `openSite`, send requests from inside its frame with `askInPage`, and answer them in the
 * wallet's dialog. A request that needs an answer is started without `await`, because it settles
 * only after a button of the wallet is clicked. Its `.catch(String)` turns the rejection into text
 * that can be compared later.
 */
import type { Page } from '@playwright/test';
import { BOB } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import { button, home, openInTab, siteUrl } from './onScreen.ts';
import { reach } from './reach.ts';
import { askInPage } from './siteRequests.ts';

test.use({ device: 'none' });

/** Opens a site of the sandbox in a tab, and returns its page. */
async function openSite(wallet: Page, name: string) {
  await home(wallet).waitFor();
  await openInTab(wallet, siteUrl(name));
  // The frame is looked up anew at each use, so the result stays valid when the frame navigates.
  // It relies on the wallet having one iframe: with two, Playwright's strict mode would throw.
  return wallet.locator('iframe').contentFrame();
}

const sheet = (wallet: Page) => wallet.getByRole('dialog');

test("a site that sends a request in another site's name gets no response", async ({ wallet }) => {
  const liar = await openSite(wallet, 'liar');
  await expect(liar.getByText('Asks in the name')).toBeVisible();
  // An honest request from the same page still works: 0x7e4 is 7 × 256 + 14 × 16 + 4 = 2020, the
  // chain's id.
  expect(await askInPage(liar, 'eth_chainId')).toBe('0x7e4');
  await expect(liar.locator('body')).toContainText('"result":"0x7e4"');
  // Comes after the wait for the honest response. On a page that no message has reached yet, this
  // negative check would pass at once and prove nothing.
  await expect(liar.locator('body')).not.toContainText('"id":1,');
});

test("requests of a site in another site's frame are ignored", async ({ wallet }) => {
  const nest = await openSite(wallet, 'nest');
  // The inner page must have appeared before the outer one asks, or its request might not have
  // been sent yet when the dialog is checked.
  await expect(nest.frameLocator('iframe').getByText('Asks to connect')).toBeVisible();
  const refused = askInPage(nest, 'eth_requestAccounts').catch(String);
  await expect(sheet(wallet)).toContainText('nest.localhost');
  await button(wallet, 'Cancel').click();
  expect(await refused).toContain('User Rejected');
  // The outer site's dialog has been cancelled, so one that is still here would belong to the
  // inner frame.
  await expect(sheet(wallet)).toHaveCount(0);
});

test("leaving a site cancels its requests, and the next site doesn't get their responses", async ({
  wallet,
}) => {
  const site = await openSite(wallet, 'heron');
  await site.getByRole('heading').waitFor();
  // Both requests are still open when the page goes away. Nobody awaits them, and the empty
  // `catch` keeps their failure from becoming an unhandled rejection.
  for (const method of ['eth_requestAccounts', 'eth_accounts'])
    askInPage(site, method).catch(() => {});
  await expect(sheet(wallet)).toContainText('heron.localhost');
  // The site leaves by its own script, in the same tab. `evaluate` passes the element first, so
  // the URL is the second parameter.
  await site.locator('html').evaluate((_page, url) => location.assign(url), siteUrl('falcon'));
  await expect(site.getByRole('heading', { name: 'Falcon' })).toBeVisible();
  await expect(sheet(wallet)).toHaveCount(0);
  // Falcon has not been connected in this test, so its own answer is an empty list.
  expect(await askInPage(site, 'eth_accounts')).toEqual([]);
});

test("a site with a very long URL can't push the message to be signed out of view", async ({
  wallet,
}) => {
  const site = await openSite(wallet, 'falcon');
  await site.getByRole('heading').waitFor();
  const connected = askInPage(site, 'eth_requestAccounts');
  await button(wallet, 'Connect').click();
  const [account] = (await connected) as string[];
  // `pushState` changes the path without loading a page, so the site keeps its origin and its
  // connection. The path gets 4 × 1000 = 4000 letters.
  await site.locator('html').evaluate(() => history.pushState(0, '', `/${'bank'.repeat(1000)}`));
  const refused = askInPage(site, 'personal_sign', 'All that I own', account).catch(String);
  // Being visible would not be enough here: an element that is scrolled off the screen also counts
  // as visible.
  await expect(sheet(wallet).getByText('All that I own')).toBeInViewport();
  await expect(sheet(wallet)).toContainText('http://falcon.localhost:8082');
  await button(wallet, 'Cancel').click();
  expect(await refused).toContain('User Rejected');
});

test('a site that uses another account than the current one asks only once to switch', async ({
  wallet,
}) => {
  await home(wallet).waitFor();
  const store = await reach(wallet, 'store');
  const site = await openSite(wallet, 'falcon');
  await site.getByRole('heading').waitFor();
  const connected = askInPage(site, 'eth_requestAccounts');
  await button(wallet, 'Connect').click();
  const [account] = (await connected) as string[];
  // Makes Bob the current account after the site has connected with `account`, so the requests
  // below name an account that is no longer the current one.
  await store.evaluate(
    ({ dispatch }, payload) => dispatch({ type: 'auth/setCurrentAccount', payload }),
    { address: BOB.toLowerCase(), type: 'seed_phrase' },
  );
  const refused = [1, 2, 3].map(() =>
    askInPage(site, 'personal_sign', 'Hi', account).catch(String),
  );
  await button(wallet, 'No').click();
  // After a single `No`, each of the three requests needs its own `Cancel`. Awaiting them in this
  // order relies on the wallet showing them in the order they were sent.
  for (const request of refused) {
    await button(wallet, 'Cancel').click();
    expect(await request).toContain('User Rejected');
  }
});

test('malformed messages are ignored, and the user can leave a site that floods the wallet with requests', async ({
  wallet,
}) => {
  const nameless = await openSite(wallet, 'nameless');
  await expect(nameless.getByRole('heading')).toBeVisible();
  expect(await askInPage(nameless, 'eth_chainId')).toBe('0x7e4');
  // Brings the wallet back to its home, for which `openSite` waits.
  await wallet.reload();
  await openSite(wallet, 'flood');
  // The site sends thousands of messages, so its first request takes long to appear.
  await expect(sheet(wallet)).toContainText('flood.localhost', { timeout: 120_000 });
  await button(wallet, 'Cancel').click();
  await wallet.getByRole('tab', { name: 'Home' }).click();
  await expect(home(wallet)).toBeVisible();
});

test('links of a site open no data URLs, no phone calls and no new windows', async ({ wallet }) => {
  const site = await openSite(wallet, 'opener');
  for (const name of ['Data', 'A telephone']) {
    await site.getByRole('link', { name }).click();
    // The heading is checked after each link, since a link that had worked would have replaced the
    // page.
    await expect(site.getByRole('heading', { name: 'Opener' })).toBeVisible();
  }
  // While the browser handles the `tel:` link, it may cancel the page that a frame starts to load.
  await expect(async () => {
    // Each attempt waits up to five seconds for the last frame to reach the second page, then the
    // click is repeated. The link has to load in the site's own frame.
    await site.getByRole('link', { name: 'A window of its own' }).click();
    await expect.poll(() => wallet.frames().at(-1)?.url(), { timeout: 5000 }).toMatch(/second$/);
  }).toPass();
  expect(wallet.context().pages()).toHaveLength(1);
});

test('a page that never finishes loading can be used', async ({ wallet, sandbox }) => {
  // An image request that gets no answer keeps the page's `load` event from firing.
  await sandbox.addFault('/metamask-fox.svg', { hold: true });
  const site = await openSite(wallet, 'test');
  // Fails if something still covers the page.
  await site.getByRole('heading', { name: 'Status' }).first().click({ trial: true });
});

test.describe('a site that can’t be reached', () => {
  // The browser reports this error for the dropped request, so it has to be listed as expected.
  test.use({ expectedErrors: [/ERR_EMPTY_RESPONSE/] });

  test('is tried again when the user asks for it', async ({ wallet, sandbox }) => {
    await sandbox.addFault('/', { exact: true, drop: 'request' });
    const site = await openSite(wallet, 'falcon');
    await expect(wallet.getByText('Error loading page')).toBeVisible();
    // Must come before `Refresh`, or the second attempt would be dropped as well.
    await sandbox.clearFaults();
    await button(wallet, 'Refresh').click();
    await expect(site.getByRole('heading', { name: 'Falcon' })).toBeVisible();
    await expect(wallet.getByText('Error loading page')).toHaveCount(0);
  });
});

test('the wallet opens neither blocked nor restricted sites', async ({ wallet }) => {
  await openSite(wallet, 'forbidden');
  await expect(wallet.getByText('You cannot access this page')).toBeVisible();
  await wallet.reload();
  await openSite(wallet, 'www.bridge');
  await button(wallet, 'Gotcha').click();
  await expect(wallet.locator('iframe')).toHaveCount(0);
});
