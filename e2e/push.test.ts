import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import { button, typePin, unlock } from './onScreen.ts';

const send = (page: Page, title: string) =>
  page.evaluate(title => {
    const data = { topic: 'news', announcement_id: 'news-3' };
    const detail = { notification: { title, body: 'Read it in the wallet' }, data };
    dispatchEvent(new CustomEvent('pushmessage', { detail }));
  }, title);

test.use({ device: 'pin' });

test('a push message shows up once the wallet is open, and a press opens its screen', async ({
  wallet,
}) => {
  const message = wallet.getByRole('button', { name: /^The garden opens/ });
  await unlock(wallet);
  await expect(async () => {
    await send(wallet, 'The garden opens');
    await expect(message.first()).toBeVisible({ timeout: 100 });
  }).toPass();
  await message.first().click();
  await expect(wallet).toHaveURL(/\/notification_details\/news-3$/);
});

test('a push message that started the wallet opens after the unlock', async ({ wallet }) => {
  await wallet.evaluate(() => {
    // The current page may still look for a launch message. It must leave this one to the next start.
    Storage.prototype.removeItem = () => undefined;
    const data = { topic: 'news', announcement_id: 'news-100' };
    localStorage.setItem('push:launch-message', JSON.stringify({ data }));
  });
  await wallet.reload();
  await typePin(wallet);
  await expect(wallet.getByRole('heading', { name: 'Seven birds a day' }).first()).toBeVisible();
  await expect(button(wallet, 'Read more')).toBeVisible();
});
