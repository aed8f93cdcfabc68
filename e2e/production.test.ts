import type { Locator } from '@playwright/test';
import { makeProductionBuild } from '../scripts/bundles/webBuilds.ts';
import { expect, test } from './fixtures.ts';
import { button, heading, openInTab, shownPage } from './onScreen.ts';
import { reach } from './reach.ts';
import { askInPage } from './siteRequests.ts';
import { PHONE, pageUrl } from './startWorld.ts';

// Runs in one worker, which makes the production build while the other workers go on.
test.describe.configure({ mode: 'default' });
test.beforeAll(async () => {
  test.setTimeout(0);
  await makeProductionBuild();
});
test.use({ baseURL: pageUrl('production'), device: 'none' });

const waysToSwipe: Record<string, (knob: Locator) => Promise<void>> = {
  async mouse(knob) {
    const { mouse } = knob.page();
    await knob.hover();
    await mouse.down();
    await mouse.move(PHONE.width, PHONE.height, { steps: 10 });
    await mouse.up();
  },
  async keyboard(knob) {
    const { keyboard } = knob.page();
    await knob.focus();
    await keyboard.down('Enter');
    // A key that is held down must not confirm.
    await keyboard.down('Enter');
    await keyboard.up('Enter');
    await button(knob.page(), 'Press again to confirm').press('Enter');
  },
};

for (const [device, swipe] of Object.entries(waysToSwipe)) {
  test(`a swipe with the ${device} deletes all wallets`, async ({ wallet }) => {
    await button(wallet, 'Settings').click();
    await button(wallet, 'Security & Privacy').click();
    await button(wallet, 'Delete Wallet').click();
    await button(wallet, 'Yes, delete now').click();
    await expect(heading(wallet, 'Please swipe to delete')).toBeVisible();
    await swipe(button(wallet, 'Swipe to Delete'));
    await expect(heading(wallet, 'Kestrel Wallet')).toBeVisible();
    await wallet.reload();
    await expect(heading(wallet, 'Kestrel Wallet')).toBeVisible();
  });
}

test('features for testers are missing in production', async ({ wallet }) => {
  await button(wallet, 'Settings').click();
  await expect(button(wallet, 'Version 1.0.0')).toBeVisible();
  const navigation = await reach(wallet, 'navigation');
  await navigation.evaluate(main => main.navigate('ImportAddress', {}));
  await expect(button(wallet, 'Import')).toBeDisabled();

  // Any app on the device may serve a page on localhost, so the wallet must not treat it as a first-party page.
  await wallet.route('http://localhost:8082/{site,*.mjs}', route =>
    route.continue({ url: route.request().url().replace('localhost', 'falcon.localhost') }),
  );
  await openInTab(wallet, 'http://localhost:8082/site');
  // A request is lost while the page still loads, so it is repeated.
  const ask = () =>
    askInPage(shownPage(wallet), 'kestrel_getCustomData', { type: 'x' }).catch(String);
  await expect.poll(ask).toContain('Unauthorized');
});
