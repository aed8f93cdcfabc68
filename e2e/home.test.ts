/*
 * Checks the home screen of an unlocked wallet: totals, token rows, account and network changes,
 * banners, gestures and recovery from failed requests. Expected totals are computed from balances
 * read directly from the sandbox chains, not copied from the screen, and are written in the
 * wallet's number format. Tests that must reach into the app's store load the services build
 * through `open`; the others load the root page and call `unlock`. Faults, fake clocks and
 * observers are put in place before the step that they should affect, since the wallet starts
 * loading by itself.
 */
import type { Page } from '@playwright/test';
import { Interface } from 'ethers';
import { CROESUS, CROESUS_MNEMONIC } from '../sandbox/chains/croesus.ts';
import { ALICE, CHAIN_PLANS } from '../sandbox/chains/worldMap.ts';
import type { SandboxClient } from '../sandbox/client.ts';
import { expect, test } from './fixtures.ts';
import { button, dropTimeLimits, pullUntil, typePin } from './onScreen.ts';
import { pageUrl } from './startWorld.ts';

test.use({ device: 'pin', phrase: CROESUS_MNEMONIC });

const BALANCES = '/manager/proxy/v3/public/portfolio/balance';
/**
 * In milliseconds, and one second over thirty, so that a thirty-second timer set just before the
 * clock moves also comes due.
 */
const HALF_A_MINUTE = 31_000;
const total = (page: Page) => page.getByTestId('totalBalance');
const rows = (page: Page) => page.getByRole('listitem');

async function unlock(page: Page) {
  await typePin(page);
  await expect(total(page)).toBeVisible();
}

/** Opens the home screen in a build whose services the test can call. */
async function open(page: Page) {
  await page.goto(pageUrl('services'));
  await unlock(page);
}

const erc20 = new Interface(['function balanceOf(address) view returns (uint256)']);

/** The value in dollars of each coin and token that an address holds on these chains, at the sandbox's prices. */
async function readValues(sandbox: SandboxClient, owner: string, chainIds: number[]) {
  const plans = CHAIN_PLANS.filter(({ id }) => chainIds.includes(id));
  const values = plans.flatMap(({ id, coin, erc20s }) => [
    sandbox
      .rpc(id, 'eth_getBalance', owner, 'latest')
      .then(balance => (Number(balance) / 1e18) * coin.usdPrice),
    ...erc20s.map(async ({ address, decimals, usdPrice = 0 }) => {
      const data = erc20.encodeFunctionData('balanceOf', [owner]);
      const balance = await sandbox.rpc(id, 'eth_call', { to: address, data }, 'latest');
      // Brings raw units down to whole tokens before pricing them: with 6 decimals, 2500000 units
      // are 2.5 tokens, worth $5 at a price of $2.
      return (Number(balance) / 10 ** decimals) * usdPrice;
    }),
  ]);
  return Promise.all(values);
}

const add = (values: number[]) => values.reduce((sum, value) => sum + value, 0);
/**
 * Without a minimum of fraction digits, whole amounts lose their cents: 1850 becomes `$1,850`,
 * while 4133.825 is still rounded to two digits.
 */
const write = (amount: number, currency = 'USD') =>
  amount.toLocaleString('en-US', { style: 'currency', currency, minimumFractionDigits: 0 });

test("the total matches the chains' balances, and received coins appear by themselves", async ({
  page,
  sandbox,
}) => {
  // Installed before the page loads, so that the timers which the wallet sets at its start obey
  // the test's clock too.
  await page.clock.install();
  await page.goto('/');
  await unlock(page);
  const before = add(await readValues(sandbox, CROESUS, [2020]));
  await expect(total(page)).toHaveText(write(before));

  // A response that never comes must not block the next polls.
  await sandbox.addFault(BALANCES, { exact: true, hold: true, times: 1 });
  // Taken before the clock moves, so that requests from the first load don't count as the awaited
  // poll.
  const mark = await sandbox.mark();
  await page.clock.runFor(HALF_A_MINUTE);
  const isAsked = async () =>
    (await sandbox.requestsSince(mark)).some(({ url }) => url.endsWith(BALANCES));
  // Waits until the request has arrived. If the wallet cancelled it earlier, the fault would hold the next one.
  await expect.poll(isAsked).toBe(true);
  // A bigint keeps the amount exact, because 1000 coins in wei exceed the integers that a number
  // can hold precisely. At $1.85 each, they raise the total by $1,850.
  const gift = { from: ALICE, to: CROESUS, value: `0x${(1000n * 10n ** 18n).toString(16)}` };
  await sandbox.rpc(2020, 'eth_sendTransaction', gift);
  await page.clock.runFor(2 * HALF_A_MINUTE);
  await expect(total(page)).toHaveText(write(before + 1850));
  // The cells' texts run together: symbol, amount, price, change and value. The amount grew from
  // 1,234.5 to 2,234.5, and 2,234.5 × 1.85 = 4,133.825, shown as $4,133.83.
  await expect(rows(page).first()).toHaveText('KEL2,234.5$1.851.20%$4,133.83');

  await page.evaluate(() => {
    // The page stays in front during the test, so the hidden state is faked: this property covers
    // the built-in one, and the event has to be sent by hand.
    Object.defineProperty(document, 'hidden', { value: true });
    document.dispatchEvent(new Event('visibilitychange'));
  });
  await page.clock.runFor(3 * HALF_A_MINUTE);
  await expect(rows(page), 'the tokens stay in the list while the app is hidden').toHaveCount(10);
});

test('balances are shown even if the prices never load', async ({ page, sandbox }) => {
  // Has no `times`, unlike the held balance request above, so price requests stay unanswered for
  // the whole test.
  await sandbox.addFault('/manager/proxy/v3/public/fiat/tokens', { hold: true });
  await page.goto('/');
  await dropTimeLimits(page);
  await unlock(page);
  await expect(rows(page).filter({ hasText: 'KEL' })).toContainText('1,234.5');
});

test('a tall screen is filled with more tokens than a normal one', async ({ page }) => {
  await page.setViewportSize({ width: 430, height: 1800 });
  await page.goto('/');
  // Lifts the root's height limit so that the list can use the tall window. It must come after
  // `goto`, which would discard the style, and before the list is first drawn.
  await page.addStyleTag({ content: '#root { max-height: none !important }' });
  await unlock(page);
  await expect(rows(page)).toHaveCount(26);
});

test('the currency, hidden amounts and hidden small balances are kept after a reload', async ({
  page,
  sandbox,
}) => {
  const EUROS_PER_DOLLAR = 0.92;
  const values = await readValues(sandbox, CROESUS, [2020]);
  // The limit of 1 applies to dollars, before the conversion: a token worth $1.05 still counts,
  // although it is only €0.97. Smaller holdings are left out of the total as well as the list.
  const worth = write(add(values.filter(value => value >= 1)) * EUROS_PER_DOLLAR, 'EUR');
  const eye = page.getByRole('switch', { name: 'Show balances' });
  const wrens = rows(page).filter({ hasText: 'WREN' });

  await open(page);
  await page.evaluate(() => {
    const { store, setCurrency, Currencies, setHideTinyAmount } = globalThis.walletServices;
    store.dispatch(setCurrency(Currencies.eur));
    store.dispatch(setHideTinyAmount(true));
  });
  await expect(total(page)).toHaveText(worth);
  await eye.press('Space');
  await expect(total(page)).toHaveText('*****');
  // Hiding masks the amount and the value of the holding, but the price and its change stay
  // readable.
  await expect(wrens).toHaveText('WREN*****€0.02855.90%*****');

  await page.reload();
  await unlock(page);
  // Checked before the switch is touched, so it proves that the masking itself was kept. The
  // amount revealed afterwards proves the same for the currency and the small-balance filter.
  await expect(total(page)).toHaveText('*****');
  await expect(wrens).toBeVisible();
  await eye.click();
  await expect(total(page)).toHaveText(worth);
});

test("the home screen doesn't fade in again when the user returns to it", async ({ page }) => {
  await page.goto('/');
  await unlock(page);
  await expect(rows(page)).toHaveCount(10);
  // Role locators skip hidden elements by default. Without `includeHidden` this one would find no
  // row to evaluate while the settings cover the home screen.
  const first = page.getByRole('listitem', { includeHidden: true }).first();
  const isMoving = () => first.evaluate(row => row.getAnimations().length > 0);
  // An animation left over from the first entrance would otherwise be counted as a second one.
  await expect.poll(isMoving, 'the first fade-in ends').toBe(false);
  await page.getByRole('button', { name: 'Settings' }).click();
  await expect(first).toBeHidden();
  // Going back, waiting and counting all happen inside the page, frame by frame. Separate calls
  // from the test could arrive after a short fade-in had already ended.
  const entrances = await first.evaluate(async row => {
    history.back();
    while (!row.checkVisibility()) await new Promise(requestAnimationFrame);
    return row.getAnimations().length;
  });
  expect(entrances).toBe(0);
});

test('an account that is chosen in the sheet is shown with its balances', async ({
  page,
  sandbox,
}) => {
  await open(page);
  await page.evaluate(address => {
    const { store, addNewAddressWallet } = globalThis.walletServices;
    // The new account isn't made current here, so the first one is still checked when the sheet
    // opens and the switch comes from the user's choice.
    store.dispatch(addNewAddressWallet({ address, shouldSetCurrentAccount: false }));
  }, ALICE);
  await page.getByRole('button', { name: /^Address 1/ }).click();
  const accounts = page.getByRole('dialog', { name: 'Your Wallets' }).getByRole('radio');
  await expect(accounts).toHaveCount(2);
  await expect(accounts.first()).toBeChecked();
  await accounts.last().press('Space');
  await expect(accounts).toHaveCount(0);

  await expect(page.getByRole('button', { name: /^alice.kel/ })).toBeVisible();
  await expect(page.getByText('This is a View-only wallet')).toBeVisible();
  const worth = add(await readValues(sandbox, ALICE, [2020]));
  await expect(total(page)).toHaveText(write(worth));
});

test('the list loads more tokens at its end, and pulling it down names a network that fails', async ({
  page,
  sandbox,
}) => {
  await open(page);
  await page.evaluate(() => {
    const { store, updateActiveNetworks } = globalThis.walletServices;
    // The result is returned so that `evaluate` waits for it if it is a promise.
    return store.dispatch(updateActiveNetworks({ activeChainConfigIds: ['2020', '1'] }));
  });
  const ether = rows(page).filter({ hasText: 'ETH3.25' });
  await expect(ether).toBeVisible();
  await expect(rows(page)).toHaveCount(10);
  // The wheel acts on whatever is under the mouse, so the pointer has to be over the list before
  // scrolling.
  await ether.hover();
  const last = rows(page).filter({ hasText: 'EGG' });
  await expect(async () => {
    await page.mouse.wheel(0, 1000);
    await expect(last).toBeInViewport({ timeout: 100 });
  }).toPass();
  await button(page, 'Back to top').click();
  // The rows added at the end are dropped again on the way to the top, which brings the count back
  // to 10.
  await expect(rows(page)).toHaveCount(10);

  // The chain falls silent only after its balance was shown, so there is a last known value to
  // keep.
  await sandbox.changeSettings({ silentChains: [1] });
  await ether.hover();
  const failure = page.getByText('(Ethereum Mainnet) Network not responding');
  await pullUntil(page, limit => expect(failure).toBeVisible(limit));
  await expect(ether, 'the last known balance stays').toBeVisible();
});

test('each switch between tokens and collections is tracked once, and the server can disable collections', async ({
  page,
  sandbox,
}) => {
  await page.goto('/');
  await unlock(page);
  const tab = (name: string) => page.getByRole('tab', { name, exact: true });
  // Four clicks make two switches: Tokens is already selected, the first click on Collections
  // switches, the second changes nothing, and the last click switches back.
  for (const name of ['Tokens', 'Collections', 'Collections', 'Tokens']) await tab(name).click();
  const readSwitches = async () =>
    (await sandbox.events())
      .filter(({ data }) => data.event === 'click_home_change-home-tab')
      .map(({ data }) => data.action_properties);
  await expect
    .poll(readSwitches)
    .toMatchObject([{ tab_type: 'NFTs Tab' }, { tab_type: 'Tokens Tab' }]);

  await sandbox.changeSettings({ flags: { disable_nft_portfolio: true } });
  await page.reload();
  await unlock(page);
  // Waiting for a row comes first, because a count of 0 would also hold while the reloaded screen
  // is still empty.
  await expect(rows(page).first()).toBeVisible();
  await expect(tab('Collections')).toHaveCount(0);
});

test("pulling the list down by a banner doesn't open the banner", async ({ page }) => {
  await page.goto('/');
  await unlock(page);
  await expect(rows(page)).toHaveCount(10);
  const banner = page.getByRole('button', { name: /^Keep your phrase/ });
  // Playwright's touchscreen can only tap, so the drag is sent as raw touch events through the
  // DevTools protocol.
  const browser = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: object[]) =>
    browser.send('Input.dispatchTouchEvent', { type, touchPoints: touchPoints as never });
  for (const start of [banner, rows(page).first()]) {
    await start.hover();
    const { x = 0, y = 0 } = (await start.boundingBox()) ?? {};
    await touch('touchStart', [{ x: x + 99, y: y + 9 }]);
    // The finger goes down in three steps of 9 pixels, from 9 below the top edge to 36, so the
    // page sees a drag and not a tap.
    for (const way of [9, 18, 27]) await touch('touchMove', [{ x: x + 99, y: y + 9 + way }]);
    await touch('touchEnd', []);
    // Gives a late press time to open something before the next round or the final check.
    await page.waitForTimeout(300);
  }
  await expect(banner).toBeVisible();
});

test('the list can be scrolled as soon as it appears, while it still ignores presses', async ({
  page,
}) => {
  await page.goto('/');
  // Leaves out the last digit, so that the slow animations are set up before the list appears.
  await typePin(page, '12345');
  const browser = await page.context().newCDPSession(page);
  // At a rate of 0.01 an animation takes 100 times as long: 300 ms become 30 seconds.
  await browser.send('Animation.enable');
  // Slows animations down, so that the list ignores presses for half a minute.
  await browser.send('Animation.setPlaybackRate', { playbackRate: 0.01 });
  await page.keyboard.press('6');
  await expect(rows(page)).toHaveCount(10);
  const readPlace = async () => (await total(page).boundingBox())?.y ?? 0;
  const place = await readPlace();
  const { x = 0, y = 0 } = (await rows(page).first().boundingBox()) ?? {};
  // This press must do nothing. If it opened the token, the total wouldn't end up exactly 100
  // pixels higher after the wheel turns.
  await page.mouse.click(x + 9, y + 9);
  await page.mouse.wheel(0, 100);
  await expect.poll(readPlace).toBe(place - 100);
});

test("the browser's text search doesn't scroll the home screen out of place", async ({ page }) => {
  await page.goto('/');
  await unlock(page);
  const place = await total(page).boundingBox();
  const found = button(page, 'Manage tokens');
  // Stands in for the text search: `scrollIntoView` also moves ancestors that a user can't scroll,
  // such as those with hidden overflow. The total would then have another position.
  await found.evaluate(element => element.scrollIntoView({ block: 'center' }));
  expect(await total(page).boundingBox()).toEqual(place);
});

test('the placeholders stay until the first tokens are rendered', async ({ page }) => {
  await page.goto('/');
  await typePin(page, '12345');
  // The promise is wrapped in an object because `evaluateHandle` waits for a bare promise. That
  // would block here, as the list appears only after the sixth digit is typed.
  const list = await page.evaluateHandle(() => {
    const rows = new Promise<number>(resolve => {
      new MutationObserver(() => {
        const drawn = document.querySelector('[role=list]');
        // Only the first call of `resolve` counts, so this keeps the number of children at the
        // moment the list enters the page, even if rows are added later.
        if (drawn) resolve(drawn.childElementCount);
      }).observe(document.body, { childList: true, subtree: true });
    });
    return { rows };
  });
  await page.keyboard.press('6');
  expect(await list.evaluate(({ rows }) => rows)).toBeGreaterThan(0);
});

test('the next banner scrolls into view when the Tab key focuses it', async ({ page }) => {
  await page.goto('/');
  await unlock(page);
  await page.getByRole('button', { name: /^Keep your phrase/ }).press('Tab');
  const next = page.getByRole('button', { name: /^Swap in the garden/ });
  await expect(next).toBeFocused();
  // A ratio of 1 demands the whole banner, not just an edge that was already showing.
  await expect(next).toBeInViewport({ ratio: 1 });
});

test.describe('without a response', () => {
  test.use({ expectedErrors: [/503|ERR_INTERNET_DISCONNECTED/] });

  test('the home screen shows an error, and loads its tokens when the user presses "Refresh"', async ({
    page,
    sandbox,
  }) => {
    await sandbox.addFault(BALANCES, { status: 503 });
    await sandbox.addFault('/manager/discovery-center', { status: 503 });
    await page.clock.install();
    await page.goto('/');
    await unlock(page);
    await expect(total(page)).toHaveText('--');
    await expect(page.getByText('Failed to fetch the data.')).toBeVisible();
    await sandbox.clearFaults();
    await button(page, 'Refresh').click();
    await expect(rows(page)).toHaveCount(10);
    await expect(total(page)).toContainText('$');
    // Jumps ahead instead of waiting half a minute for the banner, whose requests also failed at
    // first.
    await page.clock.fastForward(30_000);
    await expect(page.getByRole('button', { name: /^Keep your phrase/ })).toBeVisible();
  });

  test('the home screen says that it is offline, and loads by itself once it is online', async ({
    page,
    context,
    sandbox,
  }) => {
    await sandbox.addFault(BALANCES, { status: 503 });
    await sandbox.addFault('/manager/discovery-center', { status: 503 });
    await page.goto('/');
    await unlock(page);
    await expect(button(page, 'Refresh')).toBeVisible();
    await context.setOffline(true);
    await expect(page.getByText('You’re offline.')).toBeVisible();
    // Cleared while still offline and without pressing "Refresh", so going online is what sets off
    // the successful load.
    await sandbox.clearFaults();
    await context.setOffline(false);
    await expect(rows(page)).toHaveCount(10);
    await expect(page.getByRole('button', { name: /^Keep your phrase/ })).toBeVisible();
  });
});
