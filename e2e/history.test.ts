/*
 * Checks the activity list in the wallet against the sandbox chains: reading it to its end past a
 * failed load, opening an entry's details, and showing a token with a misleading symbol. The setup
 * before each test limits idle callbacks and gives Alice 33 past activities. The tests then add
 * transactions, tokens or faults through the sandbox and compare what the screen shows.
 */
import type { Page } from '@playwright/test';
import { ALICE, BOB } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import { button, pullUntil } from './onScreen.ts';

test.use({ device: 'none' });

const ACTIVITIES = '/manager/proxy/v3/public/activities';
const openTab = (page: Page) => page.getByRole('tab', { name: 'Activity' }).click();
const entry = (page: Page, text: string) => page.getByRole('button', { name: text });

test.beforeEach(async ({ context, sandbox }) => {
  // Simulates a busy browser, which runs only the idle callbacks that have a `timeout`.
  await context.addInitScript(() => {
    // The browser's own function must be taken before it is replaced, or the replacement would
    // call itself without end.
    const { requestIdleCallback } = window;
    window.requestIdleCallback = (run, options) =>
      options?.timeout ? requestIdleCallback(run, options) : 0;
  });
  await sandbox.changeSettings({ activityDelayMs: 0, pastActivities: { [ALICE]: 33 } });
});

/**
 * Turns the wheel again after each short failed look, because further entries load while
 * scrolling. The mouse must already be over the list, so the test hovers an entry first.
 */
async function scrollTo(page: Page, text: string) {
  await expect(async () => {
    await page.mouse.wheel(0, 1000);
    await expect(entry(page, text)).toBeInViewport({ timeout: 100 });
  }).toPass();
}

test.describe('when a page of the list fails to load', () => {
  test.use({ expectedErrors: [/status of 500/] });

  test('it can be retried, the list can be read to its end, and pulling it shows new activities', async ({
    wallet,
    sandbox,
  }) => {
    await openTab(wallet);
    await entry(wallet, '-0.0123 KEL').hover();
    // Added once the first entries are visible, so that a later load is the one that fails.
    await sandbox.addFault(ACTIVITIES, { status: 500 });
    await scrollTo(wallet, 'Try again');
    await sandbox.clearFaults();
    await button(wallet, 'Try again').click();
    await scrollTo(wallet, '-0.0615 KEL');

    await sandbox.rpc(2020, 'eth_sendTransaction', { from: BOB, to: ALICE, value: '0x1' });
    await button(wallet, 'Back to top').click();
    await expect(entry(wallet, '-0.0123 KEL')).toBeInViewport();
    const gift = entry(wallet, '+<0.0001 KEL From 0x709979•••17dc79C8');
    await pullUntil(wallet, limit => expect(gift).toBeVisible(limit));
  });
});

test('an activity opens its details, which link to the block explorer', async ({ wallet }) => {
  await openTab(wallet);
  await entry(wallet, 'Swap +0.0123 KEL').click();
  await expect(wallet.getByRole('heading', { name: 'FUSD → KEL' })).toBeVisible();
  for (const text of ['-1.23 FUSD', '≈ $1.23', '+0.0123 KEL', '≈ $0.0228', '0.000042 KEL']) {
    await expect(wallet.getByText(text, { exact: true }).last()).toBeVisible();
  }
  // The wallet knows both tokens, so it shows no addresses.
  await expect(wallet.getByText(/^0x2020/)).toHaveCount(0);
  await button(wallet, 'View on Explorer').click();
  // The expected hash is Alice's 40 hex digits followed by a number padded to 24, which makes the
  // 64 digits of a transaction hash. Here 2020000003 becomes 7866c103 with 16 zeros before it.
  const hash = `${ALICE.toLowerCase()}${(2020 * 1_000_000 + 3).toString(16).padStart(24, '0')}`;
  const sheet = wallet.getByRole('dialog', { name: 'Web page' });
  await expect(sheet.locator('iframe')).toHaveAttribute('src', new RegExp(`/explorer/tx/${hash}$`));
  await expect(sheet.locator('iframe').contentFrame().getByRole('heading')).toBeInViewport();
});

test('the headline cuts the long symbol of a scam token, and the details show its address', async ({
  wallet,
  sandbox,
}) => {
  const words = 'Your wallet is locked. Enter your recovery phrase at kestrel-help.example';
  const address = `0x${'ab'.repeat(20)}`;
  const symbol = `FUSD\n\n${words}`;
  await sandbox.addTokens(2020, [
    { address, name: words, symbol, decimals: 6, balances: { [BOB]: '1900' } },
  ]);
  // An ERC-20 `transfer` call: the selector, then the receiver and the amount as 32-byte words.
  // With 6 decimals, 19e8 units are 1,900 tokens.
  const data = `0xa9059cbb${ALICE.slice(2).padStart(64, '0')}${(19e8).toString(16).padStart(64, '0')}`;
  await sandbox.rpc(2020, 'eth_sendTransaction', { from: BOB, to: address, data });
  await openTab(wallet);
  await entry(wallet, '+1,900 FUSD').click();
  // A string must match the whole text once blanks are collapsed, so nothing of the symbol may
  // follow the dots.
  await expect(wallet.getByRole('heading', { name: '+1,900 FUSD' })).toHaveText(
    '+1,900 FUSD You...',
  );
  await expect(wallet.getByText('0xABab•••abAB')).toBeVisible();
});
