/*
 * Tests what a push message does when it reaches an open wallet, a wallet that is sending a
 * payment, and a wallet that it started. The first two tests raise the event inside the page
 * through `pressMessage`; the third leaves the message in local storage and reloads, so that the
 * next start finds it. The device has a PIN, so each test also passes the lock.
 */
import type { Page } from '@playwright/test';
import { ALICE } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import { button, typePin, unlock } from './onScreen.ts';
import { preparePayment } from './payment.ts';

/** Sends a push message until the wallet shows it, and presses it. */
async function pressMessage(wallet: Page, data: Record<string, string>) {
  const message = wallet.getByRole('button', { name: /^The garden opens/ });
  // A message sent before the wallet listens is lost, so the whole block is repeated, sending
  // included. Several copies may therefore show up, which is why only the first is checked and
  // pressed.
  await expect(async () => {
    await wallet.evaluate(data => {
      const notification = { title: 'The garden opens', body: 'Read it in the wallet' };
      dispatchEvent(new CustomEvent('pushmessage', { detail: { notification, data } }));
    }, data);
    await expect(message.first()).toBeVisible({ timeout: 100 });
  }).toPass();
  await message.first().click();
}

test.use({ device: 'pin' });

test('a push message shows up once the wallet is open, and a press opens its screen', async ({
  wallet,
}) => {
  await unlock(wallet);
  await pressMessage(wallet, { topic: 'news', announcement_id: 'news-3' });
  await expect(wallet).toHaveURL(/\/notification_details\/news-3$/);
});

test('if a push message interrupts a payment that is being sent, the wallet says only that it has been sent', async ({
  wallet,
  sandbox,
}) => {
  await unlock(wallet);
  await preparePayment(wallet);
  // Holds the node's answer to the sent transaction, which keeps the payment in its sending state
  // until `clearFaults`. Without this, it could finish before the message arrives.
  await sandbox.addFault('/chains/2020/', { rpcMethod: 'eth_sendRawTransaction', hold: true });
  await button(wallet, 'Confirm').click();
  await expect(button(wallet, 'Confirm')).toHaveAttribute('aria-busy', 'true');
  await pressMessage(wallet, { address: ALICE.toLowerCase() });
  await expect(button(wallet, 'Confirm')).toHaveCount(0);
  // Counts once, without retrying: a retrying check would also pass if the text appeared briefly
  // and then went away.
  expect(await wallet.getByText('No transmission found').count()).toBe(0);
  await sandbox.clearFaults();
  await expect(wallet.getByText('Your earlier payment has been sent.')).toBeVisible();
});

test('a push message that started the wallet opens after the unlock', async ({ wallet }) => {
  await wallet.evaluate(() => {
    // The current page may still look for a launch message. It must leave this one to the next start.
    Storage.prototype.removeItem = () => undefined;
    const data = { topic: 'news', announcement_id: 'news-100' };
    localStorage.setItem('push:launch-message', JSON.stringify({ data }));
  });
  // The reload keeps local storage but brings a new document with its own `Storage.prototype`, so
  // the override above ends here.
  await wallet.reload();
  await typePin(wallet);
  await expect(wallet.getByRole('heading', { name: 'Seven birds a day' }).first()).toBeVisible();
  await expect(button(wallet, 'Read more')).toBeVisible();
});
