/*
 * Drives the wallet's swap form in a browser and checks it against a sandbox, whose chain the
 * tests read through sandbox.rpc and whose answers they delay, hold or replace with faults. The
 * usual path is unlock, prepareSwap, startSwap, and then a comparison of the screen with balances,
 * transaction counts or the last request for quotes. Tests that take the page fixture load the app
 * themselves, so that a fake clock or a fault is in place before its first request. A fault must
 * be added before the request it is meant to hit, and a response must be awaited before the action
 * that causes it.
 */
import type { Locator, Page } from '@playwright/test';
import { Interface, parseUnits, ZeroAddress } from 'ethers';
import { ALICE } from '../sandbox/chains/worldMap.ts';
import type { SandboxClient } from '../sandbox/client.ts';
import { expect, test } from './fixtures.ts';
import { button, followLink, heading, home, unlock } from './onScreen.ts';
import {
  amountField,
  openSwap,
  pickToken,
  prepareSwap,
  providerButton,
  startSwap,
} from './swapping.ts';

test.use({ device: 'pin' });

/**
 * The chain id serves three uses that must agree: the chain asked by sandbox.rpc, the node's path
 * under /chains/, and the network in links.
 */
const KESTREL = 2020;
/**
 * Amounts of this token have six decimals, so 1.85 FUSD is 1850000 in requests and balances.
 */
const FUSD = '0x2020000000000000000000000000000000000001';
const QUOTES = '/manager/proxy/v3/public/swap/quotes';
const CHAINS = '/manager/proxy/public/v1/configs';
/**
 * Must not be shorter than the form's own refresh interval, because tests advance a fake clock by
 * this much and then expect new quotes to have been requested.
 */
const QUOTE_REFRESH_MS = 10_000;

const erc20 = new Interface(['function balanceOf(address) view returns (uint256)']);

/**
 * Asks the token contract itself, so the result doesn't depend on what the wallet displays. The
 * node answers with a hex string, which BigInt parses into the token's smallest units.
 */
async function readFusd(sandbox: SandboxClient): Promise<bigint> {
  const data = erc20.encodeFunctionData('balanceOf', [ALICE]);
  return BigInt(String(await sandbox.rpc(KESTREL, 'eth_call', { to: FUSD, data }, 'latest')));
}

/**
 * The count covers mined transactions, including reverted ones, so a swap sent twice by mistake
 * shows up as 2. With 'latest', a pending transaction isn't counted.
 */
const countSent = async (sandbox: SandboxClient) =>
  Number(await sandbox.rpc(KESTREL, 'eth_getTransactionCount', ALICE, 'latest'));

/** The body of the last request for quotes. */
async function readQuestion(sandbox: SandboxClient) {
  const requests = await sandbox.requestsSince(0);
  // The form asks again whenever an amount changes or quotes expire, so an earlier match could
  // describe an outdated amount.
  const last = requests.findLast(({ url }) => url === QUOTES);
  // Before the first request this gives an empty object instead of a parse error, so a polling
  // caller can simply ask again.
  return JSON.parse(last?.body ?? '{}') as Record<string, unknown>;
}

/** Only visible texts, since covered screens stay in the page. */
const text = (page: Page, content: string | RegExp) =>
  page.getByText(content, { exact: true }).filter({ visible: true });
const swapNow = (page: Page) => button(page, 'Swap now');
/**
 * The name must start with the symbol and end with it again after some text, as "KEL 5 KEL" does.
 * The symbol enters the pattern unescaped, so it must not contain special characters.
 */
const chosenToken = (page: Page, symbol: string) =>
  page.getByRole('button', { name: new RegExp(`^${symbol} .* ${symbol}$`) });

test('a double tap swaps once, for the quoted amount, and the home screen and the activity list show it', async ({
  wallet,
  sandbox,
}) => {
  // Both are read before the swap, because the checks below compare differences and not absolute
  // values.
  const [held, sent] = [await readFusd(sandbox), await countSent(sandbox)];
  await unlock(wallet);
  await prepareSwap(wallet, '10');
  // Turns the displayed amount into smallest units, for example "18.49" into 18490000n, to compare
  // it with the contract's balance.
  const quoted = parseUnits(await amountField(wallet, 'Receive').inputValue(), 6);
  expect(quoted).toBeGreaterThan(18_000_000n);
  // Bypasses startSwap, which presses once. Both clicks must reach the button before the form has
  // had time to react.
  await swapNow(wallet).dblclick();
  await expect(text(wallet, 'Swapped')).toBeVisible();
  await expect(amountField(wallet, 'From')).toHaveValue('');
  expect((await readFusd(sandbox)) - held).toBe(quoted);
  // A second transaction from the second tap would make this difference 2.
  expect((await countSent(sandbox)) - sent).toBe(1);
  // The starting balance of 1250.5 FUSD, plus about 18.49 received for 10 KEL.
  await expect(chosenToken(wallet, 'FUSD')).toContainText('1,268.99');
  await expect(text(wallet, 'Swapped')).toBeHidden();

  await button(wallet, 'Back').click();
  await expect(wallet.getByRole('listitem').filter({ hasText: 'FUSD' })).toContainText('1,268.99');
  await wallet.getByRole('tab', { name: 'Activity' }).click();
  await expect(text(wallet, 'KEL → FUSD')).toBeVisible();
});

test('another provider can be chosen, also in place of one that no longer offers a quote', async ({
  page: wallet,
  sandbox,
}) => {
  const held = await readFusd(sandbox);
  // Installed before the page loads, so that the app's timers run on the fake clock.
  await wallet.clock.install();
  await wallet.goto('/');
  await unlock(wallet);
  await prepareSwap(wallet, '10');
  const best = await amountField(wallet, 'Receive').inputValue();
  await button(wallet, 'More details').click();
  await providerButton(wallet).click();
  await wallet.getByRole('button', { name: /Relay$/ }).click();
  // A different amount proves that the form now uses the chosen provider's quote, not just its
  // name.
  await expect(amountField(wallet, 'Receive')).not.toHaveValue(best);

  // Drops the third quote from later answers, which is the one of the provider just chosen.
  await sandbox.addFault(QUOTES, { remove: ['/data/quotes/2'] });
  await wallet.clock.runFor(QUOTE_REFRESH_MS);
  // The form must not switch to another provider silently: the user agreed to a quote that is
  // gone, so swapping waits for a new choice.
  await expect(swapNow(wallet)).toBeDisabled();
  await button(wallet, 'Choose another').click();
  await wallet.getByRole('button', { name: /Sluice$/ }).click();
  await expect(text(wallet, 'Sluice')).toBeVisible();
  // Read again after the second choice, since this provider's quote is the amount that has to
  // arrive.
  const quoted = parseUnits(await amountField(wallet, 'Receive').inputValue(), 6);
  await startSwap(wallet);
  await expect(text(wallet, 'Swapped')).toBeVisible();
  expect((await readFusd(sandbox)) - held).toBe(quoted);
});

// Checks the pause that protects against a press meant for the previous quote: typing the same
// number on the other side changes the swap's meaning while the form looks much the same.
test('the same amount on the other side can be swapped only after a second', async ({ wallet }) => {
  await wallet.clock.install();
  await unlock(wallet);
  await prepareSwap(wallet, '10');
  await amountField(wallet, 'Receive').fill('10');
  // One KEL brings about 1.85 FUSD, so 10 FUSD cost roughly 5.4 KEL.
  await expect(amountField(wallet, 'From')).toHaveValue(/^5\./);
  await expect(swapNow(wallet)).toBeEnabled();

  // The quote for the first side is still cached, so nothing else delays the button.
  await wallet.clock.pauseAt(await wallet.evaluate(() => Date.now() + 30_000));
  // The wait is registered before the amount is typed, or a fast response could be missed.
  const refetched = wallet.waitForResponse(response => response.url().includes(QUOTES));
  await amountField(wallet, 'From').fill('10');
  await refetched;
  await expect(amountField(wallet, 'Receive')).toHaveValue(/^18\./);
  // Once the button is no longer busy, loading can't be the reason it is disabled. With the clock
  // stopped, what remains is the pause, which ends after resume.
  await expect(swapNow(wallet)).toHaveAttribute('aria-busy', 'false');
  await expect(swapNow(wallet)).toBeDisabled();
  await wallet.clock.resume();
  await expect(swapNow(wallet)).toBeEnabled();
});

test('each account keeps its own slippage', async ({ wallet, sandbox }) => {
  // Expects the home screen, since prepareSwap opens the form from there. It finds the button by
  // its percentage, whatever the value is.
  const showSlippage = async () => {
    await prepareSwap(wallet, '10');
    return wallet.getByRole('button', { name: /^[\d.]+%$/ });
  };
  await unlock(wallet);
  await (await showSlippage()).click();
  const sheet = wallet.getByRole('dialog', { name: 'Max Slippage' });
  const field = sheet.getByRole('textbox', { name: 'Max Slippage' });
  await field.fill('');
  await expect(button(wallet, 'Save')).toBeDisabled();
  await field.fill('31');
  await expect(text(wallet, "Slippage can't be more than 30%.")).toBeVisible();
  await expect(button(wallet, 'Save')).toBeDisabled();
  // "5.25" on an Arabic keyboard.
  await field.fill('٥٫٢٥');
  // The Arabic digits and the Arabic decimal separator must be read as 5.25, not rejected or
  // stripped.
  await expect(text(wallet, 'You may receive up to 5.25% less tokens.')).toBeVisible();
  await button(wallet, 'Save').click();
  await expect(sheet).toBeHidden();
  // Closing the sheet doesn't mean that the new request has gone out, so this polls. 5.25% is 525
  // basis points.
  await expect.poll(() => readQuestion(sandbox)).toMatchObject({ slippage_bps: 525 });

  // Loading the page again discards what is in memory, so the 5.25% below must come from storage.
  await wallet.goto('/');
  await unlock(wallet);
  await expect(await showSlippage()).toHaveText('5.25%');
  await button(wallet, 'Back').click();
  await wallet.getByRole('button', { name: ALICE }).click();
  await button(wallet, 'Add & Manage Wallets').click();
  await button(wallet, 'Add Address').click();
  await expect(wallet.getByRole('button', { name: 'bob.kel' })).toBeVisible();
  await button(wallet, 'Back').click();
  // The added account has no setting of its own and shows the default, not the 5.25% saved for the
  // first account.
  await expect(await showSlippage()).toHaveText('0.5%');
});

test('on a first start the native coin can be sold before any list has loaded, and after its node has changed', async ({
  page: wallet,
  sandbox,
}) => {
  // Keeps the token list and the quotes away for longer than the test needs, so the form has to
  // manage without them.
  await sandbox.addFault('/manager/proxy/v3/', { delayMs: 60_000 });
  // The address leads to the same chain, but the added query makes it differ from the one the app
  // started with.
  const moved = { '/chains/0/rpc_url': `http://localhost:8082/chains/${KESTREL}/rpc?moved` };
  await sandbox.addFault(CHAINS, { delayMs: 5000, set: moved });
  const answered = wallet.waitForResponse(response => response.url().includes(CHAINS));
  await wallet.goto('/');
  await unlock(wallet);
  await openSwap(wallet);
  const coin = wallet.getByRole('button', { name: /^KEL / });
  await expect(coin).toBeVisible();
  await answered;
  // Gives the app time to apply the new configuration. Without the pause, the next check could
  // pass on the screen as it was before.
  await wallet.waitForTimeout(500);
  await expect(coin).toBeVisible();
  await expect(button(wallet, 'Select receive')).toBeVisible();
});

test('a link fills in a swap, except for invalid tokens', async ({ wallet }) => {
  await unlock(wallet);
  // The link names the network and token to sell, then the network and token to receive. The zero
  // address stands for the native coin, so this sells FUSD for KEL.
  await followLink(wallet, `ravuvedazavar://dex/${KESTREL}/${FUSD}/${KESTREL}/${ZeroAddress}`);
  await expect(heading(wallet, 'Swap')).toBeVisible();
  await amountField(wallet, 'From').fill('10');
  await expect(amountField(wallet, 'Receive')).toHaveValue(/^5\.\d+$/);
  await expect(swapNow(wallet)).toBeEnabled();
  await button(wallet, 'Back').click();
  await home(wallet).waitFor();

  // Neither side is usable: 0x12 is too short for an address, and 999999 is no listed network. The
  // form falls back to selling KEL and leaves the other side open.
  await followLink(wallet, `ravuvedazavar://dex/${KESTREL}/0x12/999999/${FUSD}`);
  await expect(chosenToken(wallet, 'KEL')).toBeVisible();
  await expect(button(wallet, 'Select receive')).toBeVisible();
  await button(wallet, 'Back').click();
  await home(wallet).waitFor();

  // Both sides are native coins, but on networks 2020 and 1, so the swap stays disabled even after
  // an amount is typed.
  await followLink(wallet, `ravuvedazavar://dex/${KESTREL}/${ZeroAddress}/1/${ZeroAddress}`);
  await expect(text(wallet, 'Cross chain swap is not supported yet')).toBeVisible();
  await amountField(wallet, 'From').fill('10');
  await expect(swapNow(wallet)).toBeDisabled();
});

test('a link can prepare a swap before the server has listed its network', async ({
  page: wallet,
  sandbox,
}) => {
  // The list of networks stays unanswered until clearFaults, so the link arrives while network 1
  // is still unknown.
  await sandbox.addFault(CHAINS, { hold: true });
  await wallet.goto('/');
  await unlock(wallet);
  // Yields 39 zeros and a 1, a well-formed address of 40 hex digits.
  const token = `0x${'1'.padStart(40, '0')}`;
  await followLink(wallet, `ravuvedazavar://dex/1/${ZeroAddress}/1/${token}`);
  await expect(heading(wallet, 'Swap')).toBeVisible();
  await sandbox.clearFaults();
  await expect(amountField(wallet, 'From')).toBeVisible();
});

test('a link that opens above a filled form starts with an empty amount', async ({ wallet }) => {
  await unlock(wallet);
  await prepareSwap(wallet, '10');
  // Opens the token list on top of the form, so the link has to open a new form above both.
  await chosenToken(wallet, 'FUSD').click();
  await wallet.getByRole('textbox', { name: 'Token name or address...' }).waitFor();
  await followLink(wallet, `ravuvedazavar://dex/${KESTREL}/${FUSD}/${KESTREL}/${ZeroAddress}`);
  await expect(chosenToken(wallet, 'FUSD').filter({ visible: true }).first()).toBeVisible();
  // The covered form still holds 10 in a field of the same name. Without the filter, the locator
  // would match both fields and fail.
  await expect(amountField(wallet, 'From').filter({ visible: true })).toHaveValue('');
  await expect(swapNow(wallet).filter({ visible: true })).toBeDisabled();
});

test("a link to a token with the name of another shows the token's address", async ({
  wallet,
  sandbox,
}) => {
  // Pads to 34 times "c" followed by 23, so the address begins like FUSD's but ends differently.
  const fake = `0x2020${'23'.padStart(36, 'c')}`;
  await unlock(wallet);
  const follow = (token: string) =>
    followLink(wallet, `ravuvedazavar://dex/${KESTREL}/${ZeroAddress}/${KESTREL}/${token}`);
  await home(wallet).waitFor();
  // The token's balance must load even if the token was chosen while the coin's balance was still loading.
  await sandbox.addFault('/chains/2020/', { rpcMethod: 'eth_getBalance', hold: true });
  await follow(fake);
  // The shortened address tells the user that this isn't the token they know by that name.
  await expect(text(wallet, /^0x2020.*23$/)).toBeVisible();
  await button(wallet, 'Back').click();
  await home(wallet).waitFor();
  await follow(FUSD);
  // While the coin's balance is held, the button is matched by its first word alone. After the
  // release, chosenToken also demands the closing symbol.
  await expect(wallet.getByRole('button', { name: /^FUSD/ })).toBeVisible();
  await sandbox.clearFaults();
  await expect(chosenToken(wallet, 'FUSD')).toBeVisible();
  // FUSD's own address begins with 0x2020 too, so this would catch it if the listed token were
  // treated as unknown.
  await expect(text(wallet, /^0x2020/)).toBeHidden();
});

test('a balance that the node failed to return appears once the node responds', async ({
  wallet,
  sandbox,
}) => {
  await unlock(wallet);
  const json = { error: { code: -32000, message: 'Unauthorized' } };
  await sandbox.addFault('/chains/2020/', { rpcMethod: 'eth_getBalance', json });
  await openSwap(wallet);
  // A balance that couldn't be read appears as dashes, not as zero, which would be a false
  // statement about the user's money.
  await expect(wallet.getByRole('button', { name: /^KEL.*--/ })).toBeVisible();
  await sandbox.clearFaults();
  // Nothing is pressed or reloaded in between, so the app has to ask the node again by itself.
  await expect(chosenToken(wallet, 'KEL')).toBeVisible();
});

test('a listed token that was found by a search still counts as known after the list has reloaded', async ({
  wallet,
}) => {
  await unlock(wallet);
  await openSwap(wallet);
  await button(wallet, 'Select receive').click();
  await pickToken(wallet, 'TOLL');
  await chosenToken(wallet, 'TOLL').click();
  // WETH doesn't match the search for TOLL, so its row shows that the full list is back.
  await wallet.getByRole('button', { name: /^WETH\b/ }).waitFor();
  await button(wallet, 'Cancel').click();
  await expect(heading(wallet, 'Swap')).toBeVisible();
  await expect(chosenToken(wallet, 'TOLL')).toBeVisible();
  await expect(text(wallet, /^0x2020/)).toBeHidden();
});

test('all of a coin can be swapped while the network fee is high', async ({ wallet, sandbox }) => {
  // Sets the balance to 10^18 wei, exactly one KEL, and the next block's base fee to 60 gwei. The
  // block mined afterwards makes that fee current before the wallet reads it.
  await sandbox.rpc(KESTREL, 'anvil_setBalance', ALICE, '0xde0b6b3a7640000');
  await sandbox.rpc(KESTREL, 'anvil_setNextBlockBaseFeePerGas', '0xdf8475800');
  await sandbox.rpc(KESTREL, 'evm_mine');
  await unlock(wallet);
  await prepareSwap(wallet, '0.1');
  await button(wallet, 'Max').click();
  // Between about 0.01 and 0.09 KEL is held back for the fee. The swap that follows proves that
  // this reserve is enough.
  await expect(amountField(wallet, 'From')).toHaveValue(/^0\.9[1-8]/);
  await startSwap(wallet);
  await expect(text(wallet, 'Swapped')).toBeVisible();
});

test('the amount typed last counts, on whichever side', async ({ wallet, sandbox }) => {
  await unlock(wallet);
  await prepareSwap(wallet, '10');
  const [sold, bought] = [amountField(wallet, 'From'), amountField(wallet, 'Receive')];
  await sold.fill('20');
  // Typed without waiting for the quote for 20, whose late answer must not overwrite this side.
  await bought.fill('1.850000');
  await expect(sold).toHaveValue(/^1\.00\d+$/);
  const purchase = { direction: 'exactOut', amount: '1850000', token_out: FUSD };
  expect(await readQuestion(sandbox)).toMatchObject(purchase);

  // The 1.85 FUSD to be bought become the amount to sell, so the request changes from exactOut to
  // exactIn with the same 1850000.
  await button(wallet, 'Reverse tokens').click();
  await expect(sold).toHaveValue('1.850000');
  await expect(bought).toHaveValue(/^0\.99\d+$/);
  const sale = { direction: 'exactIn', amount: '1850000', token_in: FUSD };
  expect(await readQuestion(sandbox)).toMatchObject(sale);

  await sold.fill('3');
  await button(wallet, 'Max').click();
  await expect(swapNow(wallet)).toBeEnabled();
  // The whole token balance is offered, since the network fee is paid in KEL and nothing has to be
  // held back.
  await expect(sold).toHaveValue('1250.5');
  expect(await readQuestion(sandbox)).toMatchObject({ amount: '1250500000' });
});

/**
 * Types with single key presses, because fill would replace the whole value. Only the length of
 * digits matters: "1.123" moves the cursor five places from the start.
 */
async function typePointBehind(field: Locator, digits: string): Promise<void> {
  await field.press('Home');
  for (const _digit of digits) await field.press('ArrowRight');
  await field.press('.');
}

test('an amount loses the decimals that the next token lacks, and accepts no second decimal point', async ({
  wallet,
}) => {
  await unlock(wallet);
  // Receiving WETH leaves KEL on the selling side, which accepts all nine decimals. FUSD then
  // takes KEL's place.
  await prepareSwap(wallet, '1.123456789', 'WETH');
  await chosenToken(wallet, 'KEL').click();
  await pickToken(wallet, 'FUSD');
  const sold = amountField(wallet, 'From');
  // The surplus digits are cut off, not rounded, which would give 1.123457.
  await expect(sold).toHaveValue('1.123456');
  await typePointBehind(sold, '1.123');
  await expect(sold).toHaveValue('1.123456');
  await expect(swapNow(wallet)).toBeEnabled();
});

test('a quoted amount accepts no second decimal point either', async ({ wallet }) => {
  await unlock(wallet);
  await prepareSwap(wallet, '10');
  const bought = amountField(wallet, 'Receive');
  const quoted = await bought.inputValue();
  expect(quoted).toMatch(/^\d+\.\d{6}$/);
  // Places the cursor three digits before the end, where a point would turn 18.490000 into
  // 18.490.000.
  await typePointBehind(bought, quoted.slice(0, -3));
  await expect(bought).toHaveValue(quoted);
});

test('a press counts even if new quotes are requested while the finger is down', async ({
  page: wallet,
  sandbox,
}) => {
  await wallet.clock.install();
  await wallet.goto('/');
  await unlock(wallet);
  await prepareSwap(wallet, '10');
  // Moves the mouse over the button now, so that the bare mouse.down and mouse.up below land on
  // it.
  await swapNow(wallet).hover();
  // From here on the clock is stopped, so no quotes load by themselves.
  await wallet.clock.pauseAt(await wallet.evaluate(() => Date.now() + 60_000));
  await wallet.clock.runFor(QUOTE_REFRESH_MS);
  // Responses arrive in real time, but the page's timers move only with the clock, so it advances
  // in small steps until the refreshed quotes enable the button.
  while (await swapNow(wallet).isDisabled()) await wallet.clock.runFor(100);
  await sandbox.addFault(QUOTES, { hold: true });
  await wallet.mouse.down();
  // Starts a refresh between press and release. Its answer is held, so the button would have no
  // fresh quote when the finger lifts.
  await wallet.clock.runFor(QUOTE_REFRESH_MS);
  await wallet.mouse.up();
  await wallet.clock.resume();
  await expect(text(wallet, 'Swapped')).toBeVisible();
});

test.describe('a swap that fails', () => {
  test.use({ expectedErrors: [/503/] });
  test('says why, and can be tried again', async ({ wallet, sandbox }) => {
    await unlock(wallet);
    await prepareSwap(wallet, '10');
    // Fails just the gas estimate, which comes before sending, so balances and quotes still load
    // and no transaction exists.
    await sandbox.addFault(`/chains/${KESTREL}/`, { rpcMethod: 'eth_estimateGas', status: 503 });
    await startSwap(wallet);
    await expect(text(wallet, 'Swap failed')).toBeVisible();
    await expect(text(wallet, "The network didn't respond. Nothing was swapped.")).toBeVisible();
    await expect(amountField(wallet, 'From')).toHaveValue('10');

    await sandbox.clearFaults();
    await startSwap(wallet);
    await expect(text(wallet, 'Swapped')).toBeVisible();
    // The failed attempt left no transaction behind, so the retry is the account's first.
    expect(await countSent(sandbox)).toBe(1);
  });

  test('quotes that fail to refresh are no longer offered', async ({ page: wallet, sandbox }) => {
    await wallet.clock.install();
    await wallet.goto('/');
    await unlock(wallet);
    await prepareSwap(wallet, '10');
    // Fails a single request, so the refresh after it succeeds and enables the button again.
    await sandbox.addFault(QUOTES, { status: 503, times: 1 });
    await wallet.clock.runFor(QUOTE_REFRESH_MS);
    await expect(text(wallet, 'Error fetching quotes')).toBeVisible();
    await expect(button(wallet, 'Choose another')).toBeHidden();
    await wallet.clock.runFor(QUOTE_REFRESH_MS);
    await expect(swapNow(wallet)).toBeEnabled();
  });
});

test("a swap that isn't mined in time isn't called failed", async ({ page: wallet, sandbox }) => {
  await wallet.clock.install();
  await wallet.goto('/');
  await unlock(wallet);
  await prepareSwap(wallet, '10');
  // From here on a sent transaction stays pending until evm_mine is called.
  await sandbox.rpc(KESTREL, 'evm_setAutomine', false);
  await startSwap(wallet);
  await expect(text(wallet, /^10 KEL for /)).toBeVisible();
  await wallet.clock.runFor(2 * 60_000);
  await expect(amountField(wallet, 'Receive')).toHaveValue(/^18\.\d+$/);
  // The third minute brings the notice. The swap must still count as running, since an unmined
  // transaction can yet succeed, and calling it failed would invite a second one.
  await wallet.clock.runFor(60_000);
  await expect(text(wallet, /^Still not confirmed\./)).toBeVisible();
  await expect(text(wallet, 'Swapping')).toBeVisible();
  await expect(amountField(wallet, 'From')).toHaveValue('');

  await sandbox.rpc(KESTREL, 'evm_mine');
  await expect(text(wallet, 'Swapping')).toBeHidden();
  await button(wallet, 'Back').click();
  await wallet.getByRole('tab', { name: 'Activity' }).click();
  await expect(text(wallet, 'KEL → FUSD')).toBeVisible();
});

test('a pending swap is shown again after its screen was left, and its end is reported on any screen', async ({
  wallet,
  sandbox,
}) => {
  await unlock(wallet);
  await prepareSwap(wallet, '10');
  await sandbox.rpc(KESTREL, 'evm_setAutomine', false);
  await startSwap(wallet);
  await text(wallet, 'Swapping').waitFor();
  // The banner must not cover the form.
  await button(wallet, 'Max').hover();
  await button(wallet, 'Back').click();
  await home(wallet).waitFor();
  await openSwap(wallet);
  await expect(text(wallet, /^10 KEL for /)).toBeVisible();
  await button(wallet, 'Back').click();
  await home(wallet).waitFor();
  await sandbox.rpc(KESTREL, 'evm_mine');
  // The swap ends while the home screen is open, so the report has to name the amount itself.
  await expect(text(wallet, /^Swapped: 10 KEL for /)).toBeVisible();
});

test('a pending swap is found again after a restart, and is listed once', async ({
  wallet,
  sandbox,
}) => {
  // Lets the server list the swap without delay, so that its entry could appear beside the one the
  // wallet remembers.
  await sandbox.changeSettings({ activityDelayMs: 0 });
  await unlock(wallet);
  await prepareSwap(wallet, '10');
  await sandbox.rpc(KESTREL, 'evm_setAutomine', false);
  await startSwap(wallet);
  await text(wallet, /^10 KEL for /).waitFor();
  const row = wallet.getByRole('button', { name: 'KEL → FUSD' });
  // Reloading clears the app's memory, so the row must come from storage or the server. Two
  // matching rows would already fail the visibility check, as the locator must be unique.
  const restart = async () => {
    await wallet.reload();
    await unlock(wallet);
    await wallet.getByRole('tab', { name: 'Activity' }).click();
    await expect(row).toBeVisible();
  };
  await restart();
  await expect(row.getByRole('progressbar')).toBeVisible();

  await sandbox.rpc(KESTREL, 'evm_mine');
  await expect(row.getByRole('progressbar')).toHaveCount(0);
  await restart();
  await expect(row).toHaveCount(1);
});

/** Chooses a token from the list without a search, which would change the token's position in the server's response. */
async function chooseListed(wallet: Page, symbol: string): Promise<void> {
  await button(wallet, 'Select receive').click();
  const row = wallet.getByRole('button', { name: new RegExp(`^${symbol}\\b`) });
  // Screens that are covered stay in the page, so hidden rows are dropped and the last visible one
  // is taken.
  await row.filter({ visible: true }).last().click();
}

test('a token with other decimals than its list says is not sold', async ({ wallet, sandbox }) => {
  await sandbox.addFault('/manager/proxy/v3/public/swap/tokens', {
    set: { '/data/tokens/1/decimal': 8 },
  });
  await unlock(wallet);
  await openSwap(wallet);
  await chooseListed(wallet, 'FUSD');
  // Puts FUSD on the selling side, where wrong decimals are costly: with 8 instead of 6, an entry
  // of 10 would become 1000000000 units, which is 1000 FUSD.
  await button(wallet, 'Reverse tokens').click();
  await amountField(wallet, 'From').fill('10');
  await startSwap(wallet);
  await expect(text(wallet, 'Wrong details for this token. Nothing was swapped.')).toBeVisible();
  expect(await countSent(sandbox)).toBe(0);
});

test('a network fee that has risen sharply is shown before it is paid', async ({
  wallet,
  sandbox,
}) => {
  const usualFee = text(wallet, /^\$0\.000\d$/);
  await unlock(wallet);
  await prepareSwap(wallet, '10');
  await expect(usualFee).toBeVisible();
  // Added after the usual fee is on screen, so the estimate of 13,000,000 gas arrives as a
  // surprise when the swap starts.
  await sandbox.addFault('/chains/2020/', {
    rpcMethod: 'eth_estimateGas',
    json: { result: '0xc65d40' },
  });
  // This press stops at the warning and sends nothing. The next one accepts the fee that is now
  // displayed.
  await startSwap(wallet);
  await expect(text(wallet, /^The network fee has risen/)).toBeVisible();
  expect(await countSent(sandbox)).toBe(0);
  await expect(usualFee).toBeHidden();
  await expect(text(wallet, /^\(0\.0\d+ KEL\)$/)).toBeVisible();
  await startSwap(wallet);
  await expect(text(wallet, 'Swapped')).toBeVisible();
});

test('the network fee is also shown in native coins, since a server may return a wrong price', async ({
  wallet,
  sandbox,
}) => {
  const gas = '/manager/proxy/public/v1/kestrel/gas-suggestion';
  // At 2 × 10^14 wei per gas, 100,000 gas would cost 20 KEL. The false price of $0.00001 would
  // show that as $0.0002, so the amount in coins is what reveals it.
  await sandbox.addFault(gas, { set: { '/medium/gas_price': `${2n * 10n ** 14n}` } });
  await sandbox.addFault(QUOTES, { set: { '/data/coin/price_usd': 0.00001 } });
  await unlock(wallet);
  await prepareSwap(wallet, '10');
  await expect(text(wallet, /^\(\d\d\.\d+ KEL\)$/)).toBeVisible();
});
