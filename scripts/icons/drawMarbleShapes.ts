/**
 * Draws the two blurred shapes of the accounts' pictures. Phones can't blur well, so they colour, turn
 * and blend these:
 *
 *   npx node scripts/icons/drawMarbleShapes.ts
 */
import { mkdir, writeFile } from 'node:fs/promises';
import { chromium } from '@playwright/test';
import { drawMarbleShape, marbleFilter } from '../../app/design-system/avatar/marble.ts';
import { requireChromium } from '../browser/findChromium.ts';

const ASSETS = new URL('../../app/assets/marble/', import.meta.url);

/** Small, because the shapes are blurred. */
const SIDE = 64;

await mkdir(ASSETS, { recursive: true });
const browser = await chromium.launch({ executablePath: requireChromium() });
const page = await browser.newPage({ viewport: { width: SIDE, height: SIDE } });
for (const index of [0, 1] as const) {
  const shape = drawMarbleShape(index, { color: '#ffffff', rotate: 0 });
  // The view box encloses a circle around the shape's corners, so that nothing is cut off when the shape is rotated.
  await page.setContent(`<style>body { margin: 0 } svg { display: block }</style>
    <svg width="${SIDE}" height="${SIDE}" viewBox="-17 -17 114 114">
      <svg width="80" height="80" viewBox="0 0 80 80" overflow="visible">${marbleFilter}${shape}</svg>
    </svg>`);
  await writeFile(
    new URL(`shape-${index + 1}.png`, ASSETS),
    await page.screenshot({ omitBackground: true }),
  );
}
await browser.close();
