/*
 * Checks that coins can be deposited through purchase providers and exchanges, and that late,
 * missing or bad answers don't upset the screens. The tests reach a list of assets through
 * `openDepositMethod`. Where a deal goes ahead, `follow` catches the seller's page that opens
 * beside the wallet, the test ends the deal there, and then it looks at the wallet again.
 * Purchases are judged by the offer and the coin row, while exchange deals are also measured
 * against the balance on the chain, read before and after.
 */
import type { Page } from '@playwright/test';
import { ALICE } from '../sandbox/chains/worldMap.ts';
import type { SandboxClient } from '../sandbox/client.ts';
import { expect, test } from './fixtures.ts';
import { button, heading, holdBack, home, setHidden, unlock } from './onScreen.ts';
import { EMPTY_MNEMONIC } from './screenSteps.ts';

test.use({ device: 'pin' });

/**
 * `exact` applies to strings only, so a RegExp needs its own anchors. Matches that aren't visible
 * are dropped, as they would make a locator ambiguous.
 */
const text = (page: Page, content: string | RegExp) =>
  page.getByText(content, { exact: true }).filter({ visible: true });

async function openDepositMethod(wallet: Page, tab: string, way: string | RegExp) {
  await unlock(wallet);
  await button(wallet, 'Deposit').click();
  await text(wallet, tab).click();
  await wallet.getByRole('button', { name: way }).click();
  await heading(wallet, 'Select Asset').waitFor();
}

/**
 * Returns once a text that starts with "Min" is visible, so the tests start from a screen whose
 * first limits have loaded.
 */
async function openPurchase(wallet: Page, token = /^KEL/) {
  await openDepositMethod(wallet, 'On-Ramp', 'Continue selecting assets');
  await wallet.getByRole('button', { name: token }).click();
  await text(wallet, /^Min/).waitFor();
}

/** The first key replaces the preset amount. */
async function typeAmount(wallet: Page, amount: string) {
  for (const key of amount) await button(wallet, key).click();
}

/** Presses a button, and returns the page that it opens outside the wallet. */
async function follow(wallet: Page, name: string | RegExp): Promise<Page> {
  // The listener starts before the press, since a page that opens at once would otherwise be
  // missed.
  const opened = wallet.context().waitForEvent('page');
  await wallet.getByRole('button', { name }).click();
  return opened;
}

/** Pays on a seller's page, and comes back to the wallet. */
async function pay(wallet: Page, shop: Page) {
  // The wallet stays hidden until the shop has closed and "Done" is pressed, so it comes back to a
  // purchase that is already paid.
  await setHidden(wallet, true);
  await button(shop, 'Pay').click();
  await heading(shop, 'Paid').waitFor();
  await shop.close();
  await button(wallet, 'Done').filter({ visible: true }).click();
  await setHidden(wallet, false);
}

const coinRow = (wallet: Page) => wallet.getByRole('listitem').filter({ hasText: /^KEL/ });

async function readCoins(sandbox: SandboxClient): Promise<number> {
  // The node answers in hexadecimal, which `BigInt` reads exactly. The division then gives whole
  // coins as a float, so balances are compared with `toBeCloseTo`.
  return Number(BigInt(String(await sandbox.rpc(2020, 'eth_getBalance', ALICE, 'latest')))) / 1e18;
}

test.describe('without any coins', () => {
  test.use({ phrase: EMPTY_MNEMONIC });

  test('coins can be bought for dollars from the cheapest provider', async ({ wallet }) => {
    await openPurchase(wallet);
    await typeAmount(wallet, '100');
    await expect(text(wallet, '51.622')).toBeVisible();
    await pay(wallet, await follow(wallet, 'Next'));
    await expect(home(wallet)).toBeVisible();
    await expect(coinRow(wallet)).toContainText('51.62');
  });

  test('coins can be bought for euros from a chosen provider', async ({ wallet }) => {
    await openPurchase(wallet);
    await wallet.getByRole('button', { name: /^Currency/ }).click();
    await button(wallet, 'EUR').click();
    await text(wallet, /€/).waitFor();
    await typeAmount(wallet, '92');
    await wallet.getByRole('button', { name: /^MoonPay/ }).click();
    await wallet.getByRole('button', { name: /^Ramp/ }).click();
    // Waits for the chosen provider's offer, so that "Next" doesn't go on with the earlier one.
    await text(wallet, '51.135').waitFor();
    await button(wallet, 'Next').click();
    await pay(wallet, await follow(wallet, 'Buy now with Ramp'));
    // The row has two decimals, so the offer of 51.135 appears as 51.14.
    await expect(coinRow(wallet)).toContainText('51.14');
  });
});

test("a late offer for an older amount doesn't replace the newest one", async ({ wallet }) => {
  await openPurchase(wallet);
  // The `&` ends the amount, so the request for 10 is held while the one for 100, which the next
  // key causes, passes.
  const answerFirst = await holdBack(wallet, /purchase\/quotes.*amount=10&/);
  await typeAmount(wallet, '10');
  await button(wallet, '0').click();
  await expect(text(wallet, '51.622')).toBeVisible();
  // Starts waiting before the release, or the late answer could arrive unnoticed.
  const late = wallet.waitForResponse(/purchase\/quotes.*amount=10&/);
  answerFirst();
  await (await late).finished();
  // Gives the page a frame to draw the late offer. Without it, the last check could pass before a
  // wrong amount had a chance to appear.
  await wallet.evaluate(() => new Promise(requestAnimationFrame));
  await expect(text(wallet, '51.622')).toBeVisible();
});

test('an amount that is typed before the limits have loaded is kept', async ({ wallet }) => {
  await openPurchase(wallet);
  // Only the euro limits are held, so the amount is typed after the change of currency but before
  // its limits arrive.
  const answer = await holdBack(wallet, /purchase\/limits.*fiat=eur/);
  await wallet.getByRole('button', { name: /^Currency/ }).click();
  await button(wallet, 'EUR').click();
  await typeAmount(wallet, '92');
  answer();
  await text(wallet, /^Min.*€/).waitFor();
  await expect(text(wallet, '92 EUR')).toBeVisible();
  await expect(button(wallet, 'Next')).toBeEnabled();
});

test.describe('when the limits of a currency fail to load', () => {
  test.use({ expectedErrors: [/getExchangeRange/] });

  test('those of the previous currency are hidden, and an amount with offers can be bought', async ({
    wallet,
    sandbox,
  }) => {
    await openPurchase(wallet);
    // The fault comes after the dollar limits have loaded, so there is a previous "Min" text that
    // has to disappear.
    await sandbox.addFault('/manager/wallet-manager/v2/public/purchase/limits', { json: {} });
    await wallet.getByRole('button', { name: /^Currency/ }).click();
    await button(wallet, 'JPY').click();
    await typeAmount(wallet, '40000');
    await expect(button(wallet, 'Next')).toBeEnabled();
    await expect(text(wallet, /^Min/)).toHaveCount(0);
    await sandbox.clearFaults();
    // Nothing is pressed after the faults are cleared, so the wallet has to load the limits again
    // by itself.
    await expect(text(wallet, /^Min.*¥/)).toBeVisible();
  });
});

test('coins are bought at Coinbase', async ({ wallet, sandbox }) => {
  const before = await readCoins(sandbox);
  await openDepositMethod(wallet, 'Exchanges', /Coinbase/);
  const shop = await follow(wallet, /^KESTREL/);
  await setHidden(wallet, true);
  await button(shop, 'Pay').click();
  await heading(shop, 'Paid').waitFor();
  // 50 dollars less 2% at 1.85 dollars a coin is 49 / 1.85, or about 26.486 coins.
  const after = before + (50 * 0.98) / 1.85;
  expect(await readCoins(sandbox)).toBeCloseTo(after, 4);
  await button(wallet, 'Done').click();
  await button(wallet, 'Back').filter({ visible: true }).click();
  await setHidden(wallet, false);
  // Compares the last five characters only, which leaves out any thousands separator: 1026.49
  // becomes "26.49".
  await expect(coinRow(wallet)).toContainText(after.toFixed(2).slice(-5));
});

/**
 * `brings` is the number of coins that the balance must grow by. Closing the page has to look the
 * same as cancelling.
 */
const ends: { how: string; end: (shop: Page) => Promise<void>; says: string; brings: number }[] = [
  {
    how: 'confirmed',
    end: shop => button(shop, 'Confirm').click(),
    says: 'Deposit successfully',
    brings: 1,
  },
  {
    how: 'cancelled',
    end: shop => button(shop, 'Cancel').click(),
    says: 'Deposit cancelled',
    brings: 0,
  },
  { how: 'its page was closed', end: shop => shop.close(), says: 'Deposit cancelled', brings: 0 },
  { how: 'failed', end: shop => button(shop, 'Fail').click(), says: 'Deposit failed', brings: 0 },
];

for (const { how, end, says, brings } of ends) {
  test(`the wallet shows how a withdrawal from Binance ended: ${how}`, async ({
    wallet,
    sandbox,
  }) => {
    const before = await readCoins(sandbox);
    await openDepositMethod(wallet, 'Exchanges', /Binance/);
    await end(await follow(wallet, /^KESTREL/));
    await expect(text(wallet, says).first()).toBeVisible();
    await expect(home(wallet)).toBeVisible();
    const after = before + brings;
    expect(await readCoins(sandbox)).toBeCloseTo(after, 4);
    await setHidden(wallet, true);
    await setHidden(wallet, false);
    // Formats the number with thousands separators and at most three decimals, such as 1,234.5.
    await expect(coinRow(wallet)).toContainText(after.toLocaleString('en-US'));
  });
}

test('after a withdrawal that Binance refuses, the list of assets stays open', async ({
  wallet,
  sandbox,
}) => {
  await openDepositMethod(wallet, 'Exchanges', /Binance/);
  // The list has to load before the fault is added, so that the failure hits the withdrawal and
  // not the list itself.
  await wallet.getByRole('button', { name: /^KESTREL/ }).waitFor();
  await sandbox.addFault('/binance', { json: { message: 'busy' } });
  await wallet.getByRole('button', { name: /^KESTREL/ }).click();
  await expect(text(wallet, /Something went wrong/).first()).toBeVisible();
  await expect(heading(wallet, 'Select Asset')).toBeVisible();
});
