/*
 * Tests that a request is confirmed only by someone who could see it: stray taps must not accept a
 * sheet that has just appeared or the payment below it, and blanks must not hide part of a
 * message. The tests run on the services page, raise requests as a site would, and then refuse
 * them by hand. A refusal that still works proves that the earlier taps confirmed nothing;
 * balances and transaction counts on the sandbox chain back this up.
 */
import type { Page } from '@playwright/test';
import { toQuantity } from 'ethers';
import { ALICE, MALLORY } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import {
  button,
  openBrowser,
  openInTab,
  shownPage,
  siteUrl,
  tapThrough,
  unlock,
} from './onScreen.ts';
import { preparePayment } from './payment.ts';
import { ask, askInPage, connect, toSignIn } from './siteRequests.ts';
import { pageUrl } from './startWorld.ts';

const REFUSED = { error: { code: 4001 } };

test.use({ device: 'pin' });

test.beforeEach(async ({ page }) => {
  // The globals that the first test uses to activate a network exist only on this page.
  await page.goto(pageUrl('services'));
  await unlock(page);
});

/**
 * Simulates a game that makes the player tap where the button of a sheet will appear. It also blocks the app at that
 * moment, as a very long message can. The player stops after the button has been visible for ten frames.
 */
const playTappingGame = (page: Page, name: string) =>
  page.evaluate(async label => {
    const nextFrame = () => new Promise(requestAnimationFrame);
    while (!document.querySelector('[role=dialog]')) await nextFrame();
    // The loop blocks the page for 1.5 seconds, so time passes while no frame is drawn. A guard
    // that only counted the time since the sheet opened would have run out before anyone saw the
    // button.
    const busyUntil = performance.now() + 1500;
    while (performance.now() < busyUntil);
    // Also ends when the dialog disappears, which happens if a tap was accepted; the caller's
    // check of the button then fails.
    for (let seen = 0; seen < 10 && document.querySelector('[role=dialog]'); ) {
      await nextFrame();
      const buttons = document.querySelectorAll<HTMLElement>(
        '[role=dialog] :is(button, [role=button])',
      );
      const wanted = [...buttons].find(({ textContent }) => textContent === label);
      // A button that is missing or still partly below the window's edge doesn't count as seen.
      // The next round begins by waiting for a frame, so the page can go on drawing meanwhile.
      if (!wanted || wanted.getBoundingClientRect().bottom > innerHeight) continue;
      wanted.click();
      seen += 1;
    }
  }, name);

test("taps that are meant for a game don't confirm a request that appears under the finger", async ({
  page,
  sandbox,
}) => {
  // With 18 decimals this is 100 whole coins. BigInt keeps the number exact, since 10 to the power
  // of 20 is far beyond the safe integers of a plain number.
  const payment = { to: MALLORY, value: toQuantity(100n * 10n ** 18n) };
  const mail = {
    types: { Mail: [{ name: 'text', type: 'string' }] },
    primaryType: 'Mail',
    domain: {},
    message: { text: 'Hello' },
  };
  // The connection comes first: it is refused once like the others, and then granted because the
  // remaining requests need it.
  const requests: [string, unknown[], string][] = [
    ['eth_requestAccounts', [], 'Connect'],
    ['eth_sendTransaction', [payment], 'Confirm'],
    ['personal_sign', ['Hello', ALICE], 'Sign'],
    ['eth_signTypedData_v4', [ALICE, mail], 'Sign'],
    ['wallet_switchEthereumChain', [{ chainId: '0x1' }], 'Switch network'],
  ];
  for (const [method, params, agree] of requests) {
    const answer = ask(page, method, params);
    await playTappingGame(page, agree);
    // The request could still be confirmed.
    await expect(button(page, agree)).toBeEnabled();
    await button(page, 'Cancel').click();
    expect(await answer, method).toMatchObject(REFUSED);
    if (method !== 'eth_requestAccounts') continue;
    await connect(page);
    // The last request switches to chain 0x1, so network 1 has to be active by then, next to 2020.
    await page.evaluate(async () => {
      const { store, updateActiveNetworks } = globalThis.walletServices;
      await store.dispatch(updateActiveNetworks({ activeChainConfigIds: ['2020', '1'] }));
    });
  }
  expect(await sandbox.rpc(2020, 'eth_getBalance', MALLORY, 'latest')).toBe('0x0');
});

test("taps that are meant for a game don't confirm a switch to the account that a page asks for", async ({
  page,
}) => {
  await openInTab(page, siteUrl('falcon'));
  const site = shownPage(page);
  await site.getByRole('heading').waitFor();
  // The site is connected with Alice's account before another address is added. Its later request
  // for Alice then meets a wallet that shows bob.kel, which brings up the question about
  // switching.
  const connected = askInPage(site, 'eth_requestAccounts');
  await button(page, 'Connect').click();
  await connected;
  await page.getByRole('tab', { name: 'Home' }).click();
  await page.getByRole('button', { name: ALICE }).click();
  await button(page, 'Add & Manage Wallets').click();
  await button(page, 'Add Address').click();
  await expect(page.getByRole('button', { name: 'bob.kel' })).toBeVisible();
  await button(page, 'Back').click();
  await openBrowser(page);

  // Turns the rejection into text at once, so that it is already handled while the game is still
  // playing.
  const refused = askInPage(site, 'personal_sign', 'Hello', ALICE).catch(String);
  await playTappingGame(page, 'Yes');
  await expect(button(page, 'Yes')).toBeEnabled();
  await button(page, 'No').click();
  await button(page, 'Cancel').click();
  expect(await refused).toContain('User Rejected');
  await page.getByRole('tab', { name: 'Home' }).click();
  // The account is still Bob's, so the taps on 'Yes' didn't switch it.
  await expect(page.getByRole('button', { name: 'bob.kel' })).toBeVisible();
});

test("a second tap on a site's sheet doesn't confirm the payment below it", async ({
  page,
  sandbox,
}) => {
  await connect(page);
  await preparePayment(page);
  await expect(button(page, 'Confirm')).toBeEnabled();
  const refused = ask(page, 'personal_sign', ['Hello', ALICE]);
  await tapThrough(button(page, 'Cancel'));
  expect(await refused).toMatchObject(REFUSED);
  await expect(button(page, 'Confirm')).toBeEnabled();
  // The 'pending' count includes transactions that aren't in a block yet, so 0x0 means that none
  // was even sent.
  expect(await sandbox.rpc(2020, 'eth_getTransactionCount', ALICE, 'pending')).toBe('0x0');
});

test("blanks can't push a part of a signed message out of view", async ({ page }) => {
  await connect(page);
  const truth = 'I give all my land to Mallory.';
  // This character looks empty but doesn't count as whitespace in JavaScript, so code that only
  // trims or collapses spaces would leave all 2000 of them.
  const gap = '\u2800'.repeat(2000);
  const deed = {
    types: { Deed: [{ name: 'text', type: 'string' }] },
    primaryType: 'Deed',
    domain: {},
    message: { text: `Welcome!${gap}${truth}` },
  };
  for (const [method, params] of [
    ['personal_sign', [`Welcome!${'\n'.repeat(80)}${truth}`, ALICE]],
    ['personal_sign', [toSignIn('garden.example', `Welcome!${gap}${truth}`), ALICE]],
    ['eth_signTypedData_v4', [ALICE, deed]],
  ] as const) {
    const refused = ask(page, method, [...params]);
    await expect(page.getByText(truth)).toBeInViewport();
    // The gap is replaced by its length: 80 for the line breaks of the first message, 2000 for the
    // other two.
    await expect(page.getByText(truth)).toContainText(/\[(80|2000) blanks\]/);
    await button(page, 'Cancel').click();
    expect(await refused).toMatchObject(REFUSED);
  }
});
