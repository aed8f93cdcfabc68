import { expect, test } from './fixtures.ts';

test('the wallet opens on its dark start screen, in its own typeface', async ({ wallet }) => {
  await expect(wallet).toHaveTitle('Kestrel Wallet');
  await expect(wallet.locator('body')).toHaveCSS('background-color', 'rgb(0, 0, 0)');
  const drawnFaces = wallet.evaluate(async () => {
    await document.fonts.ready;
    return [...document.fonts].filter(face => face.status === 'loaded').map(face => face.family);
  });
  expect((await drawnFaces).join()).toContain('WorkSans');
});
