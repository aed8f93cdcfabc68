/*
 * Checks that open screens and hidden tokens survive when the server names another node for a
 * network. `openBeforeMove` holds back the list of chains, loads the holdings with the old node,
 * and returns the functions that let the change through. Each test calls `move`, and if needed
 * `renew`, in the middle of what the user does.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import { button, goBack, heading, holdBack, unlock } from './onScreen.ts';
import { reach } from './reach.ts';
import { prepareSwap, startSwap } from './swapping.ts';

test.use({ device: 'pin' });

const CHAINS = '/manager/proxy/public/v1/configs';
const HOLDINGS = '/public/portfolio/balance';
/**
 * `%32` is the encoded digit 2, so the path decodes to `/chains/2020/rpc` although the URL is a
 * different string.
 */
const MOVED = 'http://localhost:8082/chains/%32020/rpc';

/**
 * Opens the wallet as on a first start, until its tokens and collections have loaded. `move` delivers the server's list
 * of chains, which names another node for Kestrel than the app does. `renew` lets the wallet reload what the account
 * holds.
 */
async function openBeforeMove(page: Page) {
  // Must be called before the requests can go out, because `waitForResponse` sees only later
  // answers. The end of the URL tells the two apart, as one path begins with the other.
  const awaitHoldings = () =>
    Promise.all(
      [HOLDINGS, `${HOLDINGS}/nft-collections`].map(async path => {
        const answer = await page.waitForResponse(response => response.url().endsWith(path));
        return answer.finished();
      }),
    );
  const sendChains = await holdBack(page, new RegExp(CHAINS));
  await page.clock.install();
  const held = awaitHoldings();
  await page.goto('/');
  await unlock(page);
  await held;
  // Set only after the first load, which has to get its answers.
  const sendHoldings = await holdBack(page, new RegExp(HOLDINGS));
  const store = await reach(page, 'store');
  const readNode = () =>
    store.evaluate(it => it.getState().chainConfigs.chainConfigs.entities['2020']?.rpcUrl);
  return {
    async move() {
      sendChains();
      // Returns once the store has the new node, so the next step can't run with the old one.
      await expect.poll(readNode).toBe(MOVED);
    },
    async renew() {
      const renewed = awaitHoldings();
      sendHoldings();
      // Skips 30 seconds, so that timers due by then fire at once and the wallet reloads.
      await page.clock.fastForward(30_000);
      await renewed;
    },
  };
}

test.beforeEach(({ sandbox }) => sandbox.addFault(CHAINS, { set: { '/chains/0/rpc_url': MOVED } }));

test("an NFT opens although its network's node has changed since the collections loaded", async ({
  page,
}) => {
  const { move } = await openBeforeMove(page);
  await page.getByRole('tab', { name: 'Collections' }).click();
  await move();
  await page.getByRole('button', { name: 'Field Birds' }).click();
  await heading(page, 'Field Birds').waitFor();
  await button(page, 'Field Birds #7').click();
  await button(page, 'Transfer').click();
  await expect(page.getByRole('textbox', { name: 'To KNS or Address' })).toBeVisible();
});

test("an open swap still works after its network's node has changed", async ({ page }) => {
  const { move, renew } = await openBeforeMove(page);
  await prepareSwap(page, '10');
  await move();
  await renew();
  await startSwap(page);
  await expect(page.getByText('Swapped', { exact: true })).toBeVisible();
});

test("a token that is hidden before or after its network's node changes stays hidden", async ({
  page,
}) => {
  const { move, renew } = await openBeforeMove(page);
  const toggle = (symbol: string) => page.getByRole('switch', { name: symbol });
  await button(page, 'Manage tokens').click();
  // FUSD is hidden under the old node and MDW under the new one, before the holdings are renewed.
  // Both must stay hidden.
  await toggle('FUSD').click();
  await move();
  await expect(toggle('FUSD')).not.toBeChecked();
  await toggle('MDW').click();
  await renew();
  await expect(toggle('MDW')).not.toBeChecked();
  await goBack(page);
  await expect(page.getByRole('listitem').filter({ hasText: /FUSD|MDW/ })).toHaveCount(0);
});
