import type { Page } from '@playwright/test';
import { ALICE } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import { button, holdBack, tapThrough, unlock } from './onScreen.ts';
import { preparePayment } from './payment.ts';

const IMAGES = 'http://localhost:8082/images';

const toBanner = (version: string, cta_label: string) => ({
  id: `new-in-${version}`,
  title: 'Swap across chains',
  description: 'Version 2 brings your tokens wherever you need them.',
  banner_url: `${IMAGES}/banners/swap.png`,
  cta_label,
  redirect_url: 'http://localhost:8082/pages/whats-new',
  feature_headlines: [
    {
      id: 'routes',
      title: 'Best routes',
      description: 'Prices of eight exchanges, compared before every swap.',
      icon_url: `${IMAGES}/icons/routes.png`,
    },
    {
      id: 'fees',
      title: 'Clear fees',
      description: 'What you pay, to whom, before you sign.',
      icon_url: `${IMAGES}/icons/fees.png`,
    },
  ],
});

const sheet = (wallet: Page) => wallet.getByRole('dialog', { name: 'Swap across chains' });
const reopen = async (wallet: Page) => {
  await wallet.reload();
  await expect(wallet.getByRole('heading', { name: 'Enter PIN code' })).toBeVisible();
};

test.use({ device: 'pin' });

test('a forced update blocks the locked app and leads to the store', async ({
  sandbox,
  wallet,
}) => {
  await sandbox.changeSettings({
    outdatedVersions: ['v1.0.0'],
    latestVersion: 'v2.0.0',
    banners: { 'v2.0.0': toBanner('v2.0.0', '') },
  });
  await reopen(wallet);
  await expect(sheet(wallet)).toBeVisible();

  await wallet.keyboard.press('Escape');
  await wallet.mouse.click(195, 20);
  await wallet.mouse.move(195, 200);
  await wallet.mouse.down();
  await wallet.mouse.move(195, 800, { steps: 5 });
  await wallet.mouse.up();
  const store = wallet.waitForEvent('popup');
  await wallet.getByRole('button', { name: 'Update Now' }).click();
  expect((await store).url()).toBe('http://localhost:8082/pages/play-store');
  await expect(sheet(wallet)).toBeInViewport({ ratio: 0.9 });
});

test('what is new in a version is shown once, after the unlock', async ({ sandbox, wallet }) => {
  await sandbox.changeSettings({ banners: { 'v1.0.0': toBanner('v1.0.0', 'Try it') } });
  await reopen(wallet);
  await wallet.keyboard.type('123456');
  await expect(sheet(wallet)).toBeVisible();
  await wallet.getByRole('button', { name: 'Try it' }).click();
  await expect(sheet(wallet)).toBeHidden();
  const page = wallet.frameLocator('iframe');
  await expect(page.getByRole('heading', { name: 'whats new' })).toBeVisible();

  await reopen(wallet);
  const mark = await sandbox.mark();
  await wallet.keyboard.type('123456');
  await expect(wallet.getByRole('heading', { name: 'Portfolio' })).toBeVisible();
  // As long as the sheet takes to come when there is something new.
  await wallet.waitForTimeout(1500);
  await expect(sheet(wallet)).toBeHidden();
  const asked = (await sandbox.requestsSince(mark)).map(({ url }) => url);
  expect(asked.filter(url => url.endsWith('/feature-banners'))).toEqual([]);
});

test('a second tap on the news of a version doesn’t send what lay below', async ({
  sandbox,
  wallet,
}) => {
  const banner = { ...toBanner('v1.0.0', 'Got it'), redirect_url: '' };
  await sandbox.changeSettings({ banners: { 'v1.0.0': banner } });
  const bringNews = await holdBack(wallet, /feature-banners/);
  await reopen(wallet);
  await unlock(wallet);
  await preparePayment(wallet);
  await expect(button(wallet, 'Confirm')).toBeEnabled();
  bringNews();
  await expect(button(wallet, 'Got it')).toBeEnabled();
  await tapThrough(button(wallet, 'Got it'));
  await expect(button(wallet, 'Confirm')).toBeEnabled();
  expect(await sandbox.rpc(2020, 'eth_getTransactionCount', ALICE, 'pending')).toBe('0x0');
});
