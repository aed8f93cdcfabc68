/*
 * Drives the app in a browser to check two things: a screen whose script can't be fetched shows an
 * error that can be left and retried, and keyboard focus stays out of hidden tabs. The first test
 * steers the failure with request routes, which have to be set before the page loads and are
 * lifted halfway through.
 */
import { expect, test } from './fixtures.ts';
import { home } from './onScreen.ts';

test.describe('a screen whose script fails to load', () => {
  test.use({ expectedErrors: [/(Login|FeatureIntroSheet)-\w+\.js/] });

  test('shows an error, lets the user go back, and opens once the script loads', async ({
    page,
  }) => {
    const button = (name: string) => page.getByRole('button', { name, exact: true });
    const script = '**/Login-*.js';
    await page.route(script, route => route.abort());
    // The script of a sheet above the screens fails, too. This must not affect the screens.
    await page.route('**/FeatureIntroSheet-*.js', route => route.abort());
    await page.goto('/');
    await button('Close').click();
    await button('Add existing wallet').click();
    await expect(page.getByText("This screen couldn't be opened")).toBeVisible();
    await button('Go back').click();
    await button('Add existing wallet').click();
    // The script is still blocked, so this retry fails too, and the error must offer yet another
    // one.
    await button('Try again').click();
    await expect(button('Try again')).toBeVisible();

    await page.unroute(script);
    await button('Try again').click();
    await expect(page.getByRole('button', { name: /^Import wallet/ })).toBeVisible();
  });
});

test.describe('the home tabs', () => {
  test.use({ device: 'none' });

  test('the Tab key never focuses anything in a hidden tab', async ({ wallet }) => {
    await home(wallet).waitFor();
    await wallet.getByRole('tab', { name: 'Notifications' }).click();
    // Focus is checked after each press, since a single stop in a hidden tab would be missed at
    // the end.
    for (let stop = 0; stop < 4; stop++) {
      await wallet.keyboard.press('Tab');
      await expect(wallet.locator('[aria-hidden=true] :focus')).toHaveCount(0);
    }
  });
});
