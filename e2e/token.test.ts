/*
 * Drives the page of a single token in the browser: its price chart and ranges, description,
 * payments, transfers and the closing of the page. Faults set in the sandbox replace server
 * answers, and the tests then check what the screen makes of them. A fault, an observer or a wait
 * for a response has to be in place before the step that triggers it. openToken unlocks the wallet
 * and leads to the page; the tests of exchange rates and of placeholders take these steps
 * themselves, because they have to act in between.
 */
import type { Page } from '@playwright/test';
import { ALICE, BOB } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import {
  button,
  holdBack,
  home,
  pullUntil,
  tapWhileOpening,
  typeKeys,
  unlock,
} from './onScreen.ts';
import { pageUrl } from './startWorld.ts';

test.use({ device: 'pin' });

const PRICES = '/manager/proxy/v3/public/tokens/price/chart';

/** A response with one price a day, starting on 5 January. */
const toHistory = (...values: number[]) => ({
  data: {
    prices: values.map((value, day) => ({ value, timestamp: +new Date(2026, 0, 5 + day, 12) })),
  },
});

const chart = (page: Page) => page.getByRole('img', { name: 'Price chart' });
const range = (page: Page, name: string) => page.getByRole('radio', { name, exact: true });

/**
 * The symbol becomes the start of a regular expression, so it must not contain special characters.
 * Waiting for the checked range means that callers continue on the token's page and not on the
 * list.
 */
async function openToken(page: Page, symbol = 'MDW') {
  await unlock(page);
  await page.getByRole('button', { name: new RegExp(`^${symbol}`) }).click();
  await expect(range(page, '1D')).toBeChecked();
}

test('pressing the chart with a finger or the mouse shows past prices, and releasing it the latest one', async ({
  wallet,
  sandbox,
}) => {
  // The five prices fall on 5 to 9 January, so the latest is $5 on 9 January. They must be set
  // before the page opens and asks for them.
  await sandbox.addFault(PRICES, { json: toHistory(2, 3, 8, 1, 5) });
  await openToken(wallet);
  const latest = wallet.getByText('Jan 09, 2026');
  await expect(latest).toBeVisible();
  // Hovering scrolls the chart into view first. The box measured next is relative to the viewport,
  // so scrolling later would make the coordinates stale.
  await chart(wallet).hover();
  const { x = 0, y = 0, width = 0 } = (await chart(wallet).boundingBox()) ?? {};
  const middle = { x: x + width / 2, y: y + 90 };

  // Five prices spread over the width put the second one a quarter from the left edge: $3 on 6
  // January.
  await wallet.mouse.move(middle.x - width / 4, middle.y);
  await wallet.mouse.down();
  await expect(wallet.getByText('Jan 06, 2026')).toBeVisible();
  await expect(wallet.getByText('$3', { exact: true })).toBeVisible();
  // The middle is the third price, $8. The change counts from the first price of the range: (8 -
  // 2) / 2 = 300%.
  await wallet.mouse.move(middle.x, middle.y, { steps: 5 });
  await expect(wallet.getByText('$8', { exact: true })).toBeVisible();
  await expect(wallet.getByText('300.00%')).toBeVisible();
  await wallet.mouse.up();
  await expect(latest).toBeVisible();

  // Playwright's touchscreen can tap but not drag, so the touches go through Chromium's DevTools
  // protocol.
  const browser = await wallet.context().newCDPSession(wallet);
  // A touchEnd has to be sent without points, which is why they are rest parameters.
  const touch = (
    type: 'touchStart' | 'touchMove' | 'touchEnd',
    ...touchPoints: (typeof middle)[]
  ) => browser.send('Input.dispatchTouchEvent', { type, touchPoints });
  await touch('touchStart', middle);
  // Three quarters of the width is the fourth price, $1 on 8 January. Compared with the first
  // price of $2 that is a change of 50%.
  await touch('touchMove', { ...middle, x: middle.x + width / 4 });
  await expect(wallet.getByText('Jan 08, 2026')).toBeVisible();
  await expect(wallet.getByText('50.00%', { exact: true })).toBeVisible();
  await touch('touchEnd');
  await expect(latest).toBeVisible();
});

test.describe('with a server that fails', () => {
  test.use({ expectedErrors: [/status of 503/] });

  test('only the newest range is shown, and one that failed can be requested again', async ({
    wallet,
    sandbox,
  }) => {
    await openToken(wallet);
    await expect(chart(wallet)).toBeVisible();

    const answerFirst = await holdBack(wallet, /time_range=7d/);
    // Starts to listen before the answer is released, since a response that arrives earlier would
    // be missed.
    const overtaken = wallet.waitForResponse(/time_range=7d/);
    // The request for the week must be under way before the month is chosen. Otherwise there would
    // be no older answer that could arrive late.
    await Promise.all([wallet.waitForRequest(/time_range=7d/), range(wallet, '1W').click()]);
    // One use is enough for the month. The late answer for the week then doesn't get these prices,
    // and $31 can come from the month alone.
    await sandbox.addFault(PRICES, { json: toHistory(30, 31), times: 1 });
    await range(wallet, '1M').click();
    await expect(wallet.getByText('$31').first()).toBeVisible();
    answerFirst();
    await overtaken;
    // Repeats the check after the older answer has arrived, which must not replace the newer
    // range.
    await expect(wallet.getByText('$31').first()).toBeVisible();

    // The first failure meets the choice of the range and the second one the first retry, so that
    // the second retry succeeds.
    await sandbox.addFault(PRICES, { status: 503, times: 2 });
    await range(wallet, '2M').click();
    await expect(wallet.getByText('It seems like there is no data')).toBeVisible();
    await expect(wallet.getByText('--', { exact: true }).first()).toBeVisible();
    const again = button(wallet, 'Try again');
    // Without waiting for the second failure, the hidden chart below could still be the result of
    // the first.
    await Promise.all([wallet.waitForResponse(/time_range=60d/), again.click()]);
    await expect(chart(wallet)).toBeHidden();
    await button(wallet, 'Try again').click();
    await expect(chart(wallet)).toBeVisible();

    await sandbox.addFault(PRICES, { json: toHistory(60, 61) });
    await chart(wallet).hover();
    await pullUntil(wallet, limit => expect(wallet.getByText('$61').first()).toBeVisible(limit));
  });

  test("prices in another currency stay unknown while the exchange rates can't be loaded", async ({
    page,
    sandbox,
  }) => {
    // Set before the page loads, so that no rates are known from the start.
    await sandbox.addFault('/rates', { status: 503 });
    await page.goto(pageUrl('services'));
    await unlock(page);
    // Runs inside the page, where the services page offers the wallet's store as a global. The
    // currency changes before the token is opened.
    await page.evaluate(() => {
      const { store, setCurrency, Currencies } = globalThis.walletServices;
      store.dispatch(setCurrency(Currencies.eur));
    });
    await page.getByRole('button', { name: /^MDW/ }).click();
    await expect(page.getByText('Market cap')).toBeVisible();
    await expect(chart(page)).toBeVisible();
    // The price, here and in the small title, the balance, the volume and the market cap.
    await expect(page.getByText('--', { exact: true }).filter({ visible: true })).toHaveCount(5);
  });
});

test('the description and the chart replace their placeholders without a gap or a jump', async ({
  wallet,
  sandbox,
}) => {
  // Holds back the prices until clearFaults, so the chart's placeholder stays long enough to be
  // examined.
  await sandbox.addFault(PRICES, { hold: true });
  await unlock(wallet);
  // evaluateHandle would wait for a promise that is returned directly. Wrapped in an object, the
  // promise stays pending while the test goes on to open the token.
  const firstDrawn = await wallet.evaluateHandle(() => ({
    height: new Promise(resolve => {
      // The observer runs before the browser paints the change, so it measures the description as
      // first drawn. Later calls of resolve have no effect.
      new MutationObserver(() => {
        const texts = [...document.querySelectorAll('[dir=auto]')];
        const text = texts.find(it => it.textContent?.startsWith('“Kestrel is'));
        if (text) resolve(text.parentElement?.offsetHeight);
      }).observe(document, { childList: true, subtree: true });
    }),
  }));
  await wallet.getByRole('button', { name: /^KEL/ }).click();
  await expect(button(wallet, 'Read more')).toBeVisible();
  const height = await firstDrawn.evaluate(drawn => drawn.height);
  const description = wallet.getByText('“Kestrel is').locator('..');
  // Once "Read more" is there, the text must be as high as when it was first drawn, or the content
  // below would have jumped.
  expect(await description.evaluate((it: HTMLElement) => it.offsetHeight)).toBe(height);

  // The preceding axis counts backwards, so [1] is the placeholder nearest before the ranges.
  const placeholder = range(wallet, '1D').locator(
    'xpath=preceding::*[@data-testid="shimmerInner"][1]',
  );
  // Records, at the moment the chart enters the document, whether the placeholder is still there.
  // True means that there was no gap between them.
  const chartComes = await placeholder.evaluateHandle(it => ({
    isCovered: new Promise(resolve => {
      new MutationObserver(() => {
        if (document.querySelector('[aria-label="Price chart"]')) resolve(it.isConnected);
      }).observe(document, { childList: true, subtree: true });
    }),
  }));
  await sandbox.clearFaults();
  expect(await chartComes.evaluate(seen => seen.isCovered)).toBe(true);
  await expect(placeholder).toHaveCount(0);
});

test('a token is sent and received from its page', async ({ wallet }) => {
  await openToken(wallet);
  const recipient = wallet.getByRole('textbox', { name: 'To KNS or Address' });
  await tapWhileOpening(button(wallet, 'Send'), recipient);
  await recipient.fill(BOB);
  await expect(button(wallet, 'Enter amount')).toBeEnabled();
  await button(wallet, 'Back').click();
  // The empty list of activities has this button, too.
  await button(wallet, 'Receive').first().click();
  await typeKeys(wallet, '12');
  await button(wallet, 'Enter amount').click();
  await expect(wallet.getByRole('img', { name: 'QR code of your payment request' })).toBeVisible();
  await expect(wallet.getByText('12 MDW', { exact: true })).toBeVisible();
  await button(wallet, 'Back').click();
  await expect(range(wallet, '1D')).toBeVisible();
});

test("a token's transfers load page by page", async ({ wallet, sandbox }) => {
  await sandbox.changeSettings({ pastActivities: { [ALICE]: 120 } });
  await openToken(wallet, 'KEL');
  // Requests from opening the page are left out of the count.
  const mark = await sandbox.mark();
  // The wheel scrolls whatever is below the pointer, so the pointer has to be above the page's
  // content.
  await chart(wallet).hover();
  // Scrolls on until at least two requests carry a cursor, that is, until two further pages were
  // asked for after the first.
  await expect(async () => {
    await wallet.mouse.wheel(0, 2_000);
    const asked = await sandbox.requestsSince(mark);
    expect(asked.filter(({ body }) => /"cursor":"0x/.test(body)).length).toBeGreaterThan(1);
  }).toPass();
  // Off the screen the actions can't be reached with the keyboard.
  const send = button(wallet, 'Send');
  await expect(send).toHaveAttribute('tabindex', '-1');
  await button(wallet, 'Back to top').click();
  await expect(chart(wallet)).toBeInViewport();
  await expect(send).toHaveAttribute('tabindex', '0');
});

test('the Tab key leads to the actions before it scrolls them away', async ({ wallet }) => {
  await openToken(wallet, 'KEL');
  await button(wallet, 'Back').focus();
  for (const name of ['Swap', 'Send']) {
    await wallet.keyboard.press('Tab');
    await expect(button(wallet, name)).toBeFocused();
  }
});

test("a token's page closes when the token disappears, but the screen above it stays open", async ({
  page,
  sandbox,
}) => {
  await page.goto(pageUrl('services'));
  await openToken(page);
  await button(page, 'Send').click();
  const recipient = page.getByRole('textbox', { name: 'To KNS or Address' });
  await expect(recipient).toBeVisible();
  const balances = '/manager/proxy/v3/public/portfolio/balance';
  // The path is also the start of others, such as the one for NFT collections, so the fault must
  // match it exactly.
  await sandbox.addFault(balances, { exact: true, json: { data: { items: [] } } });
  // Waits for the reload, but returns nothing, so that its result needn't be passed out of the
  // page.
  await page.evaluate(async () => void (await walletServices.reloadTokens()));
  await expect(recipient).toBeVisible();
  // Going back leads past the token's page to the home screen, since the page was closed below the
  // open form.
  await page.goBack();
  await expect(home(page)).toBeVisible();
});
