/** Any three adjacent colours of a row look good together. The last colour is adjacent to the first. */
const PALETTES = [
  ['#136aec', '#3fd0f0', '#f6c453', '#f0568c', '#6f4bf2'],
  ['#ff7a59', '#ffd166', '#2ec4b6', '#1b6ca8', '#e0457b'],
  ['#5b2be0', '#f062c0', '#ffb36b', '#ff5d5d', '#3a86ff'],
  ['#0f9d78', '#b7e35a', '#fff0a8', '#2b9ed8', '#155e75'],
  ['#f72585', '#7209b7', '#4361ee', '#4cc9f0', '#ffd6e8'],
  ['#e4572e', '#f3a712', '#a8c686', '#669bbc', '#29335c'],
  ['#15c15d', '#0b7fab', '#8be9fd', '#c4b5fd', '#5145cd'],
  ['#ef476f', '#ff9a76', '#ffe29a', '#7bdff2', '#5465ff'],
  ['#00a6a6', '#bbdef0', '#f49f0a', '#e83f6f', '#2274a5'],
  ['#9b5de5', '#f15bb5', '#fee440', '#00bbf9', '#00d9b8'],
  ['#c1121f', '#fb8b24', '#fdf0d5', '#669bbc', '#0a5c8c'],
] as const;

export interface MarbleElement {
  color: string;
  /** Whole degrees between -360 and 360. */
  rotate: number;
}

/** The 32-bit hash of a text, without its sign. Letter case counts. */
export function hashCode(text: string): number {
  let hash = 0;
  for (let index = 0; index < text.length; index++) {
    hash = (Math.imul(hash, 31) + text.charCodeAt(index)) | 0;
  }
  return Math.abs(hash);
}

/** The palette of a name's avatar. */
export const getColors = (name: string): readonly string[] =>
  PALETTES[hashCode(name) % PALETTES.length] ?? PALETTES[0];

/** `value % range`, negated if the digit of `value` at the position `digit` is even. Position 1 is the tens. */
export function getUnit(value: number, range: number, digit?: number): number {
  const unit = value % range;
  const isEven = digit && Math.floor(value / 10 ** digit) % 2 === 0;
  return isEven && unit ? -unit : unit;
}

/** The background and the two shapes of a name's avatar: always the same for the same name. */
export function generateColors(name: string): [MarbleElement, MarbleElement, MarbleElement] {
  const colors = getColors(name);
  const hash = hashCode(name);
  const element = (index: number): MarbleElement => ({
    color: colors[(hash + index) % colors.length] ?? '',
    rotate: getUnit(hash * (index + 1), 360, 1),
  });
  return [element(0), element(1), element(2)];
}

/** Blurs the shapes. */
export const marbleFilter =
  '<filter id="prefix__filter0_f" filterUnits="userSpaceOnUse" color-interpolation-filters="sRGB">' +
  '<feFlood flood-opacity="0" result="BackgroundImageFix"/>' +
  '<feBlend in="SourceGraphic" in2="BackgroundImageFix" result="shape"/>' +
  '<feGaussianBlur stdDeviation="7" result="effect1_foregroundBlur"/></filter>';

export const drawMarbleShape = (index: 0 | 1, { color, rotate }: MarbleElement): string =>
  `<path filter="url(#prefix__filter0_f)" ${SHAPES[index]} fill="${color}" transform="translate(0 0) rotate(${rotate} 40 40) scale(1.2)"/>`;

const SHAPES = [
  'd="M32.414 59.35L50.376 70.5H72.5v-71H33.728L26.5 13.381l19.057 27.08L32.414 59.35z"',
  'style="mix-blend-mode:overlay" d="M22.216 24L0 46.75l14.108 38.129L78 86l-3.081-59.276-22.378 4.005 12.972 20.186-23.35 27.395L22.215 24z"',
];

/** A name's avatar as an SVG document. */
export function createAvatarMarble({ name, size = 40 }: { name: string; size?: number }): string {
  const [ground, first, second] = generateColors(name);
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 80 80" fill="none" role="img" width="${size}" height="${size}">` +
    '<mask id="mask__marble" maskUnits="userSpaceOnUse" x="0" y="0" width="80" height="80">' +
    `<rect width="80" height="80" rx="${2 * size}" fill="#FFFFFF"/></mask>` +
    `<g mask="url(#mask__marble)"><rect width="80" height="80" fill="${ground.color}"/>` +
    `${drawMarbleShape(0, first)}${drawMarbleShape(1, second)}</g>` +
    `<defs>${marbleFilter}</defs></svg>`
  );
}
