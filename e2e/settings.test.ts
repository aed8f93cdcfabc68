/*
 * Changes settings as a user would and checks the effect on other screens and after a reload, then
 * covers the testers' screen, the tour and a link to the networks. The tests begin on the home
 * screen and find most things by their accessible names. Screens that aren't reached by presses
 * are opened through the app's own navigation object, which `reach` hands over from the page.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import { button, followLink, goBack, heading, home, tapWhileOpening } from './onScreen.ts';
import { reach } from './reach.ts';

test.use({ device: 'none' });

/**
 * Must be called while the home screen is showing or about to show, as after a reload. From a
 * deeper screen, the first check would fail.
 */
async function openSettings(wallet: Page) {
  await expect(home(wallet)).toBeVisible();
  await button(wallet, 'Settings').click();
  await expect(heading(wallet, 'Settings')).toBeVisible();
}

test('changed preferences apply at once and after a reload', async ({ wallet }) => {
  await openSettings(wallet);
  await button(wallet, 'Preferences').click();
  // The button's name also contains the current value, so the pattern fixes just its beginning.
  // The full name 'Currency VND' then proves the choice.
  await wallet.getByRole('button', { name: /^Currency/ }).click();
  await wallet.getByRole('radio', { name: 'VND' }).click();
  await expect(wallet.getByRole('button', { name: 'Currency VND' })).toBeVisible();
  const switches = ['Hide low value assets', 'Exclude unverified assets', 'Single chain mode'];
  const toggle = (name: string) => wallet.getByRole('switch', { name });
  // A click flips a switch and doesn't set it, so the result depends on the defaults. These are
  // off, on, off, and become on, off, on.
  for (const name of switches) await toggle(name).click();
  const expectChoices = async () => {
    await expect(toggle('Hide low value assets')).toBeChecked();
    await expect(toggle('Exclude unverified assets')).not.toBeChecked();
    await expect(toggle('Single chain mode')).toBeChecked();
  };
  await expectChoices();
  await goBack(wallet);
  // In single-chain mode, the network is chosen on the home screen.
  await expect(wallet.getByRole('button', { name: /^Active Networks/ })).toHaveCount(0);
  await goBack(wallet);
  await expect(wallet.getByText('₫').first()).toBeVisible();
  await expect(button(wallet, 'Network: Kestrel Mainnet')).toBeVisible();

  // Whatever still holds after this was read from storage, not kept in memory.
  await wallet.reload();
  await expect(wallet.getByText('₫').first()).toBeVisible();
  await openSettings(wallet);
  await button(wallet, 'Preferences').click();
  await expectChoices();
  await toggle('Single chain mode').click();
  await goBack(wallet);
  await expect(wallet.getByRole('button', { name: /^Active Networks/ })).toBeVisible();
});

test('ten quick taps on the version unlock a setting that brings back a hidden tab', async ({
  wallet,
  sandbox,
}) => {
  await sandbox.changeSettings({ flags: { disabled_tabs: ['Browser'] } });
  // The changed flags are picked up when the wallet starts, so it has to load again before the tab
  // is gone.
  await wallet.reload();
  await openSettings(wallet);
  await expect(wallet.getByRole('tab', { name: 'Browser' })).toHaveCount(0);
  const version = wallet.getByRole('button', { name: /^Version/ });
  // Twelve presses in one go pass the ten that are needed, with two to spare.
  await version.click({ clickCount: 12 });
  await expect(wallet.getByText('Experimental mode enabled')).toBeVisible();
  await button(wallet, 'Preferences').click();
  const browser = wallet.getByRole('switch', { name: 'In-app browser' });
  await expect(browser).not.toBeChecked();
  await browser.click();
  // The first step leads from the preferences to the settings, the second to the home screen,
  // where the tabs are.
  await goBack(wallet);
  await goBack(wallet);
  await expect(wallet.getByRole('tab', { name: 'Browser' })).toBeVisible();
});

test('the pages about support, terms and privacy open above the settings', async ({ wallet }) => {
  await openSettings(wallet);
  // The server returns the URLs of these pages after the first screen is shown.
  const store = await reach(wallet, 'store');
  // Until the URLs arrive, the length is undefined, and an empty list gives 0. Both fail the
  // check, so the poll goes on until there is at least one.
  await expect.poll(() => store.evaluate(it => it.getState().app.common.urls?.length)).toBeTruthy();
  for (const title of ['Support Center', 'Terms of Use', 'Privacy Policy']) {
    await tapWhileOpening(button(wallet, title), heading(wallet, title));
    await expect(wallet.frameLocator('iframe').getByText('A page of the sandbox')).toBeVisible();
    // The next title is a button in the settings, so each page has to be closed before the next
    // round.
    await goBack(wallet);
  }
  await expect(heading(wallet, 'Settings')).toBeVisible();
});

test('testers can add ten accounts at once and take the tour', async ({ wallet }) => {
  await expect(home(wallet)).toBeVisible();
  const navigation = await reach(wallet, 'navigation');
  await navigation.evaluate(main => main.navigate('InternalMode', {}));
  await button(wallet, 'Add 10 accounts').click();
  // The accounts are ready when no progress bar is left. Going on earlier could show an incomplete
  // list.
  await expect(wallet.getByRole('progressbar')).toHaveCount(0);
  await button(wallet, 'Scaledown Multichain Notice Once').click();
  await expect(home(wallet)).toBeVisible();
  await wallet.getByRole('button', { name: /0x\w{40}/ }).click();
  // The ten new accounts join the one that was there, so the last is number 11. Scrolling waits
  // for the element and fails if it never appears.
  await wallet.getByText('Address 11').scrollIntoViewIfNeeded();
  await wallet.keyboard.press('Escape');

  await navigation.evaluate(main => main.navigate('Onboarding', {}));
  const dots = wallet.getByRole('slider', { name: 'Page' });
  // Presses Continue on pages 1 to 4. The fifth page has Done instead, so the loop stops before
  // it.
  for (let page = 1; page < 5; page++) {
    await expect(dots).toHaveAttribute('aria-valuenow', String(page));
    await button(wallet, 'Continue').click();
  }
  await button(wallet, 'Done').click();
  await expect(home(wallet)).toBeVisible();
});

test('a link opens the choice of networks', async ({ wallet }) => {
  await expect(home(wallet)).toBeVisible();
  // The parameter in the link opens the sheet by itself, so the test presses nothing.
  await followLink(wallet, 'https://kestrel.example/settings?autoSheetNetworks=1');
  await expect(wallet.getByRole('switch', { name: 'Ethereum Mainnet' })).toBeVisible();
});

test("the tour's dots lead to its pages", async ({ wallet }) => {
  await expect(home(wallet)).toBeVisible();
  const navigation = await reach(wallet, 'navigation');
  await navigation.evaluate(main => main.navigate('Onboarding', {}));
  const dots = wallet.getByRole('slider', { name: 'Page' });
  // The position is measured from the slider's top left corner, and 76 pixels to the right is the
  // dot of the last page.
  await dots.click({ position: { x: 76, y: 4 } });
  const last = heading(wallet, 'Multichain, Multiphrase, Multiply everything!');
  // The whole heading must be on the screen. The check is repeated until the pages have stopped
  // moving, and a page that is only partly in view doesn't pass.
  await expect(last).toBeInViewport({ ratio: 1 });
  await dots.press('ArrowLeft');
  await expect(heading(wallet, 'Ziveder technology')).toBeInViewport({ ratio: 1 });
});
