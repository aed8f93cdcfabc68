/**
 * Draws the pictures that phones and browsers show for the app, from the logo:
 *
 *   npx node scripts/icons/drawAppIcons.ts
 */
import { writeFile } from 'node:fs/promises';
import { chromium } from '@playwright/test';
import { kestrelOutline } from '../../app/design-system/icons/kestrelOutline.ts';
import { palette } from '../../app/design-system/tokens/palette.ts';
import { requireChromium } from '../browser/findChromium.ts';

const ASSETS = new URL('../../app/assets/', import.meta.url);

type Picture = {
  name: string;
  side: number;
  /** Width of the bird as a share of the picture. */
  share: number;
  background?: 'square' | 'rounded';
  /** Instead of the logo's colours. */
  fill?: string;
};

const pictures: Picture[] = [
  { name: 'icon', side: 1024, share: 0.62, background: 'square' },
  // Android may cut off everything outside the middle 61% of the foreground.
  { name: 'adaptive-foreground', side: 1024, share: 0.44 },
  { name: 'splash-logo', side: 1024, share: 0.8 },
  { name: 'favicon', side: 64, share: 0.76, background: 'rounded' },
  // Android takes only the shape, and gives it a colour of its own.
  { name: 'notification', side: 96, share: 0.84, fill: '#ffffff' },
];

const browser = await chromium.launch({ executablePath: requireChromium() });
const page = await browser.newPage();
for (const picture of pictures) {
  const svg = draw(picture);
  await page.setViewportSize({ width: picture.side, height: picture.side });
  await page.setContent(`<style>body { margin: 0 } svg { display: block }</style>${svg}`);
  await writeFile(new URL(`${picture.name}.svg`, ASSETS), svg);
  await writeFile(
    new URL(`${picture.name}.png`, ASSETS),
    await page.screenshot({ omitBackground: true }),
  );
}
await browser.close();

function draw({ side, share, background, fill = 'url(#plumage)' }: Picture) {
  // The bird's outline is 204 wide and 208 high, around (132, 132).
  const scale = (share * 256) / 204;
  const ground = `<rect width="256" height="256" rx="${background === 'rounded' ? 56 : 0}" fill="url(#night)"/>`;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${side}" height="${side}" viewBox="0 0 256 256">
  <defs>
    <linearGradient id="plumage" x1="56" y1="28" x2="176" y2="236" gradientUnits="userSpaceOnUse">
      <stop stop-color="${palette['blue-3']}"/>
      <stop offset="1" stop-color="${palette['blue-5']}"/>
    </linearGradient>
    <radialGradient id="night" cx="0.4" cy="0.3" r="0.9">
      <stop stop-color="${palette['blue-8']}"/>
      <stop offset="1" stop-color="${palette['black-9']}"/>
    </radialGradient>
  </defs>
  ${background ? ground : ''}
  <path transform="translate(128 128) scale(${scale.toFixed(4)}) translate(-132 -132)" fill="${fill}" fill-rule="evenodd" d="${kestrelOutline}"/>
</svg>
`;
}
