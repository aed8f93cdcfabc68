/*
 * Sends payments in a simulated world of chains and a server, and checks what the activity list
 * and the details screen show. A payment first appears from the device's own record; once the
 * server lists the transaction, that record goes away, and the user shouldn't notice the change.
 * The tests control both sides: blocks on chain 2020 are mined only on request unless a test turns
 * automatic mining on, and activityDelayMs decides when the server lists a transaction. Most of
 * them open the wallet, call send and then mine, in that order, because send expects to see the
 * payment pending.
 */
import type { Page } from '@playwright/test';
import { ALICE, BOB } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import { button, home, leaveFor, pullUntil } from './onScreen.ts';
import { preparePayment } from './payment.ts';
import { pageUrl } from './startWorld.ts';

test.use({ device: 'none' });

/**
 * The contract of the MDW token, whose code one test replaces.
 */
const MEADOW = '0x2020000000000000000000000000000000000002';
/**
 * An hour, which is longer than a test runs. The server therefore lists nothing new until a test
 * sets the delay to 0.
 */
const SLOWLY_MS = 3_600_000;

/**
 * Also starts the wallet again after a test has left it for about:blank.
 */
async function open(page: Page) {
  await page.goto(pageUrl('services'));
  await expect(home(page)).toBeVisible();
}

const showActivity = (page: Page) => page.getByRole('tab', { name: 'Activity' }).click();

/** Sends 1.5 of a token to Bob, and returns the payment's row in the activity list. */
async function send(page: Page, symbol: string) {
  await preparePayment(page, { symbol });
  await button(page, 'Confirm').click();
  const row = page.getByRole('button', { name: `-1.5 ${symbol}` });
  // This needs a chain that doesn't mine by itself. Otherwise, the payment could be complete
  // before its progress bar is seen.
  await expect(row.getByRole('progressbar')).toBeVisible();
  // A locator searches again at each use, so it still finds the row after a reload, or when the
  // server's entry has replaced the device's record.
  return row;
}

/** The device's own records, which it keeps until the server lists the transactions. */
const readOwnRecords = (page: Page) =>
  page.evaluate(() => {
    const { localActivities } = globalThis.walletServices.store.getState();
    return Object.values(localActivities.items.entities).flatMap(({ data }) => Object.keys(data));
  });

// Payments stay pending until a test calls evm_mine. This covers chain 2020 only; a test that pays
// on another chain must switch it there too.
test.beforeEach(({ sandbox }) => sandbox.rpc(2020, 'evm_setAutomine', false));

for (const isClosed of [false, true]) {
  test(`a transfer that is ${isClosed ? 'mined while the wallet is closed' : 'watched all the time'} keeps its place when the server lists it`, async ({
    page,
    sandbox,
  }) => {
    // With 30 older activities in the list, a payment that is sorted differently later would show
    // up in another place.
    await sandbox.changeSettings({ activityDelayMs: SLOWLY_MS, pastActivities: { [ALICE]: 30 } });
    await open(page);
    const row = await send(page, 'KEL');
    const readRow = async () => ({
      // Without the time: it changes to the block's time, which may be in the next minute.
      text: (await row.innerText()).replace(/\d+:\d+$/, ''),
      place: await row.boundingBox(),
    });
    // Without `scroll: 'none'`, hover() would scroll the row while another screen still covers it.
    await row.hover({ scroll: 'none' });
    // Measured after the hover, which waits until the row has stopped moving and nothing covers
    // it. The later measurement does the same.
    const sent = await readRow();

    // Leaving the page ends the wallet, so the block is mined while nothing watches. The row must
    // then come from what the device has stored.
    if (isClosed) await page.goto('about:blank');
    await sandbox.rpc(2020, 'evm_mine');
    if (isClosed) {
      await open(page);
      await showActivity(page);
    }
    await row.hover({ scroll: 'none' });
    await expect(row.getByRole('progressbar')).toHaveCount(0);
    expect(await readRow()).toEqual(sent);

    await sandbox.changeSettings({ activityDelayMs: 0 });
    const readOwn = () => readOwnRecords(page);
    // Proves that the device's record still exists. Without this, the wait for an empty list below
    // could pass without any handover.
    expect(await readOwn()).toHaveLength(1);
    await pullUntil(page, limit => expect.poll(readOwn, limit).toEqual([]));
    await expect.poll(readRow).toEqual(sent);
  });
}

for (const isWithdrawn of [false, true]) {
  test(`after a transfer on another network${isWithdrawn ? ' that the server no longer offers' : ''}, the list shows the activities of that network`, async ({
    page,
    sandbox,
  }) => {
    await sandbox.changeSettings({ pastActivities: { [ALICE]: 1 } });
    await sandbox.rpc(1, 'evm_setAutomine', false);
    if (isWithdrawn) {
      // Ethereum is the third network of the list.
      const set = { '/chains/2/default_enabled': false };
      await sandbox.addFault('/manager/proxy/public/v1/configs', { set });
    }
    await open(page);
    await page.evaluate(() => {
      const { store, updateActiveNetworks } = globalThis.walletServices;
      // The ETH payment goes over chain 1, so that network has to be active next to 2020.
      return store.dispatch(updateActiveNetworks({ activeChainConfigIds: ['2020', '1'] }));
    });
    await send(page, 'ETH');
    // The payment is of 1.5 ETH, so this row is the older activity, which the list shows only if
    // it has asked the server about this network.
    await expect(page.getByRole('button', { name: '-0.0123 ETH' })).toBeVisible();
  });
}

test('the details of a transfer to oneself show its amount', async ({ page }) => {
  await open(page);
  await preparePayment(page, { symbol: 'FUSD', recipient: ALICE, amount: '1.25' });
  await button(page, 'Confirm').click();
  await page.getByRole('button', { name: 'Send to self' }).click();
  await expect(page.getByText('-1.25 FUSD')).toBeVisible();
});

test("a transfer that the token's contract reverts is shown as failed", async ({
  page,
  sandbox,
}) => {
  await open(page);
  const row = await send(page, 'MDW');
  // The code is replaced only after sending, so the wallet prepares the payment with a working
  // contract. 0xfe is the EVM's invalid instruction: the transfer is mined, but fails.
  await sandbox.rpc(2020, 'anvil_setCode', MEADOW, '0xfe');
  await sandbox.rpc(2020, 'evm_mine');
  await expect(row).toContainText('Failed');
});

test('the Tab key never focuses an activity that is hidden behind a bar', async ({
  page,
  sandbox,
}) => {
  await sandbox.changeSettings({ pastActivities: { [ALICE]: 20 } });
  await open(page);
  await showActivity(page);
  await page.getByRole('button', { name: /^Send/ }).first().focus();
  // Looks up which element is on top at the middle of the focused one. If a bar covers it, the
  // result is the bar, which the focused element doesn't contain.
  const isSeen = () =>
    page.evaluate(() => {
      const { activeElement } = document;
      const { x, y, width, height } = activeElement?.getBoundingClientRect() ?? new DOMRect();
      return activeElement?.contains(document.elementFromPoint(x + width / 2, y + height / 2));
    });
  for (let row = 0; row < 10; row++) {
    await page.keyboard.press('Tab');
    // Polls, because the list may still be scrolling to the newly focused row.
    await expect.poll(isSeen).toBe(true);
  }
});

test('each account has its own list, also while a transfer between them is pending', async ({
  page,
  sandbox,
}) => {
  await sandbox.changeSettings({ activityDelayMs: 0 });
  await open(page);
  const row = await send(page, 'KEL');
  // Adds Bob's address as a second account and switches to it, while Alice's payment to him is
  // still pending.
  await page.evaluate(address => {
    const { store, addNewAddressWallet } = globalThis.walletServices;
    store.dispatch(addNewAddressWallet({ address, shouldSetCurrentAccount: true }));
  }, BOB);
  await expect(page.getByText('No activities yet')).toBeVisible();
  await sandbox.rpc(2020, 'evm_mine');
  await page.reload();
  await showActivity(page);
  await expect(page.getByRole('button', { name: '+1.5 KEL' })).toBeVisible();
  // Bob sees the payment as received, so Alice's row with -1.5 must be absent. Checked after his
  // own row has appeared, when the list has certainly loaded.
  await expect(row).toHaveCount(0);

  await page.getByRole('tab', { name: 'Home' }).click();
  await page.getByRole('button', { name: BOB }).click();
  const accounts = page.getByRole('dialog', { name: 'Your Wallets' }).getByRole('radio');
  // The first account is Alice's, because Bob's was added later.
  await accounts.first().press('Space');
  await showActivity(page);
  await expect(row).toBeVisible();
  await expect(row.getByRole('progressbar')).toHaveCount(0);
});

for (const place of ['another tab', 'another app']) {
  test(`the list shows what arrived while the user was in ${place}`, async ({ page, sandbox }) => {
    await sandbox.changeSettings({ activityDelayMs: 0 });
    // Has to come before the page opens, so that the wallet starts with the replaced clock and
    // timers.
    await page.clock.install();
    await open(page);
    await showActivity(page);
    await expect(page.getByText('No activities yet')).toBeVisible();
    // Stops polling: the list must refresh because the user returns.
    await page.evaluate(() => Object.assign(globalThis, { setInterval: () => 0 }));
    if (place === 'another tab') await page.getByRole('tab', { name: 'Home' }).click();
    await sandbox.rpc(2020, 'evm_setAutomine', true);
    // The value is 10^18 in hexadecimal, which is 1 KEL with its 18 decimals.
    await sandbox.rpc(2020, 'eth_sendTransaction', {
      from: BOB,
      to: ALICE,
      value: '0xde0b6b3a7640000',
    });
    await leaveFor(page, 31);
    if (place === 'another tab') await showActivity(page);
    await expect(page.getByRole('button', { name: '+1 KEL' })).toBeVisible();
  });
}

test.describe('without a connection', () => {
  test.use({ expectedErrors: [/Failed to load resource/] });

  test('a payment that the user agreed to is broadcast at the next start', async ({
    page,
    sandbox,
  }) => {
    // Undoes the setting from beforeEach, so that the payment is mined as soon as it is broadcast.
    await sandbox.rpc(2020, 'evm_setAutomine', true);
    const readBalance = async () =>
      BigInt(String(await sandbox.rpc(2020, 'eth_getBalance', BOB, 'latest')));
    const before = await readBalance();
    await open(page);
    await preparePayment(page);
    // A trial click waits until the button can be pressed, but doesn't press it. The payment is
    // then fully prepared before the fault begins.
    await button(page, 'Confirm').click({ trial: true });
    const lost = { rpcMethod: 'eth_sendRawTransaction', drop: 'request' } as const;
    await sandbox.addFault('/chains/2020/', lost);
    await button(page, 'Confirm').click();
    // The payment must not look sent. A user who believes that it was sent and then lost would pay again in another
    // way, and this payment would still be broadcast later.
    const row = page.getByRole('button', { name: '-1.5 KEL' });
    await expect(row).toContainText('Waiting');
    await row.click();
    await expect(
      page.getByText(/^No answer .* trying until \d\d:\d\d: don't send it again\.$/),
    ).toBeVisible();
    await expect(page.getByText(/^(Sent|You sent)$/).filter({ visible: true })).toHaveCount(0);
    // The wallet is closed before the connection returns, so only the next start can broadcast the
    // payment.
    await page.goto('about:blank');
    await sandbox.clearFaults();
    await open(page);
    // 15 * 10^17 is 1.5 KEL in the smallest unit; a bigint can't hold the fraction itself.
    await expect.poll(readBalance).toBe(before + 15n * 10n ** 17n);
    await showActivity(page);
    await expect(row).not.toContainText('Waiting');
  });
});

test('the details of a payment show whether it is pending or dropped', async ({
  page,
  sandbox,
}) => {
  await open(page);
  const row = await send(page, 'KEL');
  await row.click();
  const back = button(page, 'Back');
  // The hover succeeds only when nothing covers the button, so the details screen has finished
  // opening.
  await back.hover();
  await expect(page.getByRole('progressbar').filter({ visible: true })).toBeVisible();
  await back.click();
  // This has the same nonce as the payment, Alice's first transaction, and a far higher gas price.
  // A chain accepts only one transaction for each nonce, so the payment can never be mined.
  const other = { from: ALICE, to: BOB, value: '0x1', nonce: '0x0', gasPrice: '0xffffffffff' };
  await sandbox.rpc(2020, 'eth_sendTransaction', other);
  await sandbox.rpc(2020, 'evm_mine');
  await expect(row).toContainText('Dropped');
  await row.click();
  await back.hover();
  await expect(page.getByText('Dropped').filter({ visible: true })).toBeVisible();
  await expect(page.getByText('Txn hash')).toBeVisible();
  // This counts hidden elements too, so these texts may not be anywhere in the page.
  await expect(page.getByText(/You sent|Gas fee/)).toHaveCount(0);
});

test('the details of a payment stay open when the server begins to list it', async ({
  page,
  sandbox,
}) => {
  await sandbox.changeSettings({ activityDelayMs: SLOWLY_MS });
  await open(page);
  await send(page, 'FUSD');
  await sandbox.rpc(2020, 'evm_mine');
  await page.getByRole('tab', { name: 'Home' }).click();
  await page.getByRole('button', { name: /^FUSD/ }).click();
  // The same payment may also be in a list on a hidden screen, so only the visible row counts.
  const row = page.getByRole('button', { name: '-1.5 FUSD' }).filter({ visible: true });
  // The row is below the visible part, and a press while the page scrolls is ignored.
  await row.hover();
  await row.click();
  const hash = page.getByText('Txn hash');
  await expect(hash).toBeVisible();

  // The server lists the payment for the account before it lists it for the token.
  await sandbox.addFault('/manager/proxy/v3/public/2020/transfers/', { hold: true });
  await sandbox.changeSettings({ activityDelayMs: 0 });
  await page.evaluate(() => {
    // The device keeps its own record for a minute.
    const { now } = Date;
    // 61 seconds ahead is just past that minute.
    Date.now = () => now() + 61_000;
    for (const name of ['offline', 'online']) dispatchEvent(new Event(name));
  });
  // From here on, the details can no longer rely on the device's record, while the token's list
  // from the server is still held back.
  await expect.poll(() => readOwnRecords(page)).toEqual([]);
  // Reaching the topmost "Back" button shows that no other screen has covered or replaced the
  // details.
  await button(page, 'Back').last().hover();
  await expect(hash).toBeVisible();
});
