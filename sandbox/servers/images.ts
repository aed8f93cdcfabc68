import { readFileSync } from 'node:fs';
import { type Answer, Refusal } from '../http/answers.ts';
import type { Routes } from '../http/routes.ts';
import { drawPng } from './drawPng.ts';
import { escapeMarkup } from './pages.ts';

const FILES: { readonly [name: string]: string } = {
  'animated.gif': 'image/gif',
  'film.mp4': 'video/mp4',
};

/**
 * Placeholders for all images: the file name determines the colours, and the letters in an SVG. Some names are special
 * in any folder, such as "missing.png".
 */
export const imageRoutes: Routes = {
  'GET /*file': (_request, { file = '' }) => {
    const name = file.split('/').at(-1) ?? '';
    if (name === 'missing.png') throw new Refusal(404, 'No such picture');
    const type = FILES[name];
    if (type) {
      const body = readFileSync(new URL(`./media/${name}`, import.meta.url));
      return { status: 200, type, body };
    }
    const hue = toHue(file);
    return name.endsWith('.png')
      ? {
          status: 200,
          type: 'image/png',
          body: drawPng(hue, { isRound: file.includes('logo/'), isHuge: name === 'huge.png' }),
        }
      : drawBadge(name.replace(/\.svg$/, ''), hue);
  },
};

/** The hue for a name, in degrees. */
export const toHue = (name: string) =>
  [...name].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 360, 7);

export function drawBadge(name: string, hue = toHue(name)): Answer {
  const letters = name.slice(0, 3).toUpperCase();
  const size = [44, 44, 38, 30][letters.length];
  const body = `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 96 96">
<circle cx="48" cy="48" r="48" fill="hsl(${hue}, 55%, 42%)"/>
<text x="48" y="49" fill="#fff" font-family="sans-serif" font-weight="700" font-size="${size}" text-anchor="middle" dominant-baseline="central">${escapeMarkup(letters)}</text>
</svg>
`;
  return { status: 200, type: 'image/svg+xml', body };
}
