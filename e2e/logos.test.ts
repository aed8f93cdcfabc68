/*
 * Checks how the gallery's tokens show their logos and where a token's colour comes from. The
 * first test reads the sizes of the loaded pictures, and the second swaps a logo for one with
 * known colours while forged messages flood the page.
 */
import { expect, test } from './fixtures.ts';
import { pageUrl } from './startWorld.ts';

const TOKENS = `${pageUrl('gallery')}/?section=tokens`;

test('logos of every image type are shown, and a placeholder replaces one that is no image', async ({
  page,
}) => {
  await page.goto(TOKENS);
  // A picture has a natural width of 0 until it has loaded, so the widths are polled.
  const widths = () =>
    page
      .getByTestId('tokenBadge')
      .locator('img')
      .evaluateAll(pictures =>
        pictures.slice(0, 5).map(it => (it as HTMLImageElement).naturalWidth),
      );
  // The last two are placeholders. The first of them is shown after three attempts to load the logo.
  await expect.poll(widths).toEqual([96, 96, 256, 192, 192]);
  const outsiders = page.getByTestId('tokenBadge').locator('svg text');
  await expect(outsiders, 'the markup of SVG logos is not in the page').toHaveCount(0);
});

test('a token takes the first light colour of its logo, and ignores forged messages in the page', async ({
  page,
}) => {
  // 60 % of a dark blue, 30 % orange, 10 % white.
  const body = `<svg xmlns="http://www.w3.org/2000/svg" width="100" height="10">
    <rect width="60" height="10" fill="#00004d"/><rect x="60" width="30" height="10" fill="#ff8800"/>
    <rect x="90" width="10" height="10" fill="#fff"/></svg>`;
  await page.route('**/images/tokens/FUSD.svg', route =>
    route.fulfill({
      body,
      contentType: 'image/svg+xml',
      headers: { 'access-control-allow-origin': '*' },
    }),
  );
  await page.addInitScript(() => {
    const lie = JSON.stringify({ message: 'dominant-color-snapshot', payload: ['#ffffff'] });
    // Repeats every millisecond, so that forgeries arrive while the colour is being read. If one
    // were accepted, the result would be `#ffffff`.
    setInterval(() => window.postMessage(lie, '*'), 1);
  });
  await page.goto(TOKENS);
  await expect(page.getByTestId('logoColor')).toHaveText('#ff8800');
  await expect(page.locator('iframe')).toHaveCount(0);
});
