/**
 * Builds one flat table of colour names and CSS colour strings. Solid hues are written as
 * six-digit hex ramps, and `translucent` derives the see-through variants from them, so a changed
 * ramp step carries over to its variants. The ramps are merged into four groups, which are
 * exported separately and joined in `palette`. `PaletteKey` is taken from that joined object, so a
 * removed or renamed colour shows up as a type error wherever its key is used.
 */
const OPACITY_STEPS = [7, 10, 15, 20, 25, 30, 35, 40, 45, 50, 55, 60, 65, 70, 75, 80] as const;

type OpacityStep = (typeof OPACITY_STEPS)[number];
/**
 * The hue stays a literal type, so "opacity-white-75%" is a valid key, while "opacity-white-77%"
 * doesn't compile.
 */
type OpacityKey<Hue extends string> = `opacity-${Hue}-${OpacityStep}%`;

/** Such as "rgba(19, 106, 236, 0.5000)". `alpha` is between 0 and 1. */
export function translucent(hex: string, alpha: number): string {
  // Reads the digit pairs at 1, 3 and 5, after the "#": "#136aec" gives 19, 106 and 236. The short
  // form "#fff" would give NaN for blue, so pass six digits.
  const [red, green, blue] = [1, 3, 5].map(at => Number.parseInt(hex.slice(at, at + 2), 16));
  return `rgba(${red}, ${green}, ${blue}, ${alpha.toFixed(4)})`;
}

function opacityRamp<Hue extends string>(hue: Hue, hex: string): Record<OpacityKey<Hue>, string> {
  // `Object.fromEntries` forgets the exact keys, so the cast restores them. For "white" and step
  // 75, the entry is "opacity-white-75%" with "rgba(205, 213, 229, 0.7500)".
  return Object.fromEntries(
    OPACITY_STEPS.map(step => [`opacity-${hue}-${step}%`, translucent(hex, step / 100)]),
  ) as Record<OpacityKey<Hue>, string>;
}

const brandRamp = {
  'blue-1': '#deebfe',
  'blue-2': '#bfd8fd',
  'blue-3': '#82b3fc',
  'blue-4': '#5294f8',
  'blue-5': '#136aec',
  'blue-6': '#0c48c0',
  'blue-7': '#0f388a',
  'blue-8': '#0b2350',
  'blue-9': '#091734',
} as const;

const neutralRamps = {
  'black-1': '#656c80',
  'black-2': '#596073',
  'black-3': '#505668',
  'black-4': '#434856',
  'black-5': '#353a45',
  'black-6': '#272b34',
  'black-7': '#1c1f26',
  'black-8': '#15181e',
  'black-9': '#0e1116',
  'white-0': '#ffffff',
  'white-1': '#f1f3f9',
  'white-2': '#e3e8f2',
  'white-3': '#cdd5e5',
  'white-4': '#bec8da',
  'white-5': '#b0bbce',
  'white-6': '#a2aec3',
  'white-7': '#95a1b6',
  'white-8': '#8993a9',
  'white-9': '#7c879c',
} as const;

const supplementRamps = {
  'green-1': '#d9fce8',
  'green-2': '#b8f9d3',
  'green-3': '#82edaf',
  'green-4': '#52e08d',
  'green-5': '#15c15d',
  'green-6': '#08914d',
  'green-7': '#095334',
  'green-8': '#0c3122',
  'green-9': '#0b221b',
  'red-1': '#ffe0e3',
  'red-2': '#ffc2c7',
  'red-3': '#ff99a2',
  'red-4': '#f6515e',
  'red-5': '#da0b2e',
  'red-6': '#971127',
  'red-7': '#570a17',
  'red-8': '#3c070f',
  'red-9': '#29050b',
  'yellow-1': '#fff1d6',
  'yellow-2': '#ffe6b3',
  'yellow-3': '#ffda8f',
  'yellow-4': '#ffc34d',
  'yellow-5': '#ffaa00',
  'yellow-6': '#cc8100',
  'yellow-7': '#5c3600',
  'yellow-8': '#3d2400',
  'yellow-9': '#251704',
} as const;

const decorationRamps = {
  'cyan-1': '#b2f2ff',
  'cyan-2': '#5ce4ff',
  'cyan-3': '#00c3eb',
  'cyan-4': '#094753',
  'orange-1': '#ffb899',
  'orange-2': '#ff8547',
  'orange-3': '#e9560c',
  'orange-4': '#682508',
  'pink-1': '#fbb2d0',
  'pink-2': '#f862a1',
  'pink-3': '#e50663',
  'pink-4': '#730d37',
  'purple-1': '#d9b2ff',
  'purple-2': '#b370ff',
  'purple-3': '#8833ff',
  'purple-4': '#471093',
} as const;

/**
 * The dark variant is a deep step at 60%, and the light one a vivid step at 30%:
 * "blue-opacity-dark" is "rgba(11, 35, 80, 0.6000)".
 */
export const brand = {
  ...brandRamp,
  'blue-opacity-dark': translucent(brandRamp['blue-8'], 0.6),
  'blue-opacity-light': translucent(brandRamp['blue-5'], 0.3),
};

export const decoration = {
  ...decorationRamps,
  'purple-opacity-dark': translucent(decorationRamps['purple-4'], 0.6),
  'pink-opacity-dark': translucent(decorationRamps['pink-4'], 0.6),
  'orange-opacity-dark': translucent(decorationRamps['orange-4'], 0.6),
  'cyan-opacity-dark': translucent(decorationRamps['cyan-4'], 0.6),
  'purple-opacity-light': translucent(decorationRamps['purple-2'], 0.3),
  'pink-opacity-light': translucent(decorationRamps['pink-2'], 0.3),
  'orange-opacity-light': translucent(decorationRamps['orange-2'], 0.3),
  // Deliberate: the design uses the third step of cyan, but the second of the other decoration hues.
  'cyan-opacity-light': translucent(decorationRamps['cyan-3'], 0.3),
};

/**
 * White's translucent steps are based on the greyish "white-3", not on pure white, and black's on
 * "black-6".
 */
export const neutral = {
  ...neutralRamps,
  ...opacityRamp('white', neutralRamps['white-3']),
  ...opacityRamp('black', neutralRamps['black-6']),
};

export const supplement = {
  ...supplementRamps,
  'red-opacity-dark': translucent(supplementRamps['red-8'], 0.6),
  'yellow-opacity-dark': translucent(supplementRamps['yellow-8'], 0.6),
  'green-opacity-dark': translucent(supplementRamps['green-8'], 0.6),
  'red-opacity-light': translucent(supplementRamps['red-5'], 0.3),
  'yellow-opacity-light': translucent(supplementRamps['yellow-5'], 0.3),
  // Deliberate: the design uses the sixth step of green, but the fifth of red and yellow.
  'green-opacity-light': translucent(supplementRamps['green-6'], 0.3),
};

/**
 * In a spread, the last duplicate wins without an error, so names must stay unique across the four
 * groups.
 */
export const palette = { ...brand, ...decoration, ...neutral, ...supplement };

export type PaletteKey = keyof typeof palette;
