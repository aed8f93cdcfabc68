/*
 * Checks the layout of single components in the gallery, where the address selects the section to
 * show. The tests judge what the browser really lays out: what lies within the viewport, how far
 * text overflows, and which width is computed. Where a test sets a window size, it does so before
 * loading the section, so that the first layout already uses it.
 */
import { expect, test } from './fixtures.ts';
import { pageUrl } from './startWorld.ts';

const section = (name: string) => `${pageUrl('gallery')}/?section=${name}`;

test('pages move by the width of the phone frame, after a press and after a swipe', async ({
  page,
}) => {
  // The window is far wider than a phone, so pages that moved by its width instead of the frame's
  // would stop in the wrong place.
  await page.setViewportSize({ width: 1280, height: 900 });
  await page.goto(section('tabs'));
  await page.getByText('Activity').nth(2).click();
  // A ratio of 1 asks for the whole text to be visible, so a page that stops halfway fails.
  await expect(page.getByText('All Activity').first()).toBeInViewport({ ratio: 1 });
  await expect(page.getByText('All Tokens').first()).not.toBeInViewport();

  await page.getByText('All Activity').first().hover();
  await page.mouse.wheel(-400, 0);
  await expect(page.getByText('Pages under their titles, now 1')).toBeVisible();
  await expect(page.getByText('All NFTs').first()).toBeInViewport({ ratio: 1 });
});

test('a long balance fits on one line', async ({ page }) => {
  await page.goto(section('amounts'));
  const balance = page.getByTestId('balance');
  // Each press adds two digits. The loop runs for 7, 9 and so on up to 21, which is eight presses,
  // and 7 + 16 gives the 23 digits expected below.
  for (let digits = 7; digits < 23; digits += 2) {
    await page.getByRole('button', { name: 'Longer' }).click();
  }
  await expect(balance).toHaveText('12,345,678,989,898,989,898,989 KEL');
  await expect
    .poll(() => balance.evaluate(text => text.scrollWidth - text.clientWidth))
    .toBeLessThanOrEqual(0);
});

test('a word that is too long for its line is broken', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await page.goto(section('texts'));
  const text = page.getByText('3 × Bead');
  await text.scrollIntoViewIfNeeded();
  await expect(text).toBeInViewport({ ratio: 1 });
});

test('a page is no wider than a narrow window', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await page.goto(section('texts'));
  await expect(page.getByText('3 × Bead')).toBeVisible();
  await expect(page.locator('#root')).toHaveCSS('width', '320px');
});
