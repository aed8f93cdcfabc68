/*
 * Turns the palette, the semantic names and the sizes into one plain object of final values.
 * Semantic names are first resolved to colour strings, then offered twice: flat under the
 * "combined" names, and split by `group` into nested objects. Decoration colours take their own
 * path, through the renamed primitives. The constants build on one another while the module loads,
 * so `primitive` must stay above `tokens`, which calls `decorate`.
 */
import {
  brand,
  decoration,
  neutral,
  type PaletteKey,
  palette,
  supplement,
  translucent,
} from './palette';
import { interactionColors, semanticColors } from './semanticColors';
import { radii, spacing } from './sizes';

type Values<Value> = Record<string, Value>;

/**
 * Returns a new object, so the shared palette and size tables stay unchanged.
 */
const filterKeys = <Value>(values: Values<Value>, isKept: (key: string, value: Value) => boolean) =>
  Object.fromEntries(Object.entries(values).filter(([key, value]) => isKept(key, value)));

/** Keeps one translucent colour of each hue: the palette's "blue-opacity-dark" becomes "blue-opacity". */
const toPrimitives = (colors: Values<string>): Values<string> =>
  Object.fromEntries(
    Object.entries(filterKeys(colors, key => !key.endsWith('-opacity-light'))).map(
      ([key, color]) => [key.replace('-opacity-dark', '-opacity'), color],
    ),
  );

/**
 * Replaces the palette's black steps: 5 is added, 7 is dropped, and the scale ends at 60. The 70%
 * entry is set separately because it has another base colour.
 */
const blackSteps = [5, 10, 15, 20, 25, 30, 35, 40, 45, 50, 55, 60];

/** The palette, with scales for spacing and radii that the theme doesn't use. */
export const primitive = {
  colors: {
    brand: toPrimitives(brand),
    neutral: {
      ...filterKeys<string>(neutral, key => !key.startsWith('opacity-black')),
      ...Object.fromEntries(
        blackSteps.map(step => [
          `opacity-black-${step}%`,
          translucent(neutral['black-6'], step / 100),
        ]),
      ),
      'opacity-black-70%': translucent(neutral['black-8'], 0.7),
    },
    decoration: toPrimitives(decoration),
    supplement: toPrimitives(supplement),
  },
  // biome-ignore format: a scale reads best in a row.
  spacing: {
    none: 0, 1: 2, 2: 4, 3: 8, 4: 12, 5: 16, 6: 20, 7: 24, 8: 32, 9: 40, 10: 48, 11: 64, 12: 80,
    13: 96, 14: 112, 15: 128, 16: 144,
  },
  radius: { none: 0, s: 4, m: 8, l: 12, xl: 16, '2xl': 20, '3xl': 24, '4xl': 32, '5xl': 48 },
};

/**
 * An unknown key can't get here, since `PaletteKey` covers just the palette's names.
 */
const resolve = (keys: Values<PaletteKey>): Values<string> =>
  Object.fromEntries(Object.entries(keys).map(([key, color]) => [key, palette[color]]));

/** Splits "text-on-critical" into the group "text-on" and the key "critical". */
function group(colors: Values<string>): Values<Values<string>> {
  const groups: Values<Values<string>> = {};
  for (const [key, color] of Object.entries(colors)) {
    // "text-on" and "icon-on" must come before the general alternative, or "text-on-critical"
    // would land in "text" as "on-critical". "surface-neutral-subdued" splits at its first hyphen.
    // Names without a hyphen don't match and would overwrite one another.
    const [, name = '', rest = ''] = /^(text-on|icon-on|[a-z]+)-(.+)$/.exec(key) ?? [];
    groups[name] = { ...groups[name], [rest]: color };
  }
  return groups;
}

/** The named colours of a hue: "blue-light", "blue-medium", "blue-bold", "blue-dark" and "blue-opacity". */
function decorate(hue: 'blue' | 'cyan' | 'orange' | 'pink' | 'purple'): Values<string> {
  const colors: Values<string> = { ...primitive.colors.brand, ...primitive.colors.decoration };
  const steps = { light: 1, medium: 2, bold: 3, dark: 4 };
  // Blue has twice as many steps as the others.
  const scale = hue === 'blue' ? 2 : 1;
  // Blue takes steps 2, 4, 6 and 8, the other hues 1 to 4. "opacity" joins only afterwards because
  // it can't be multiplied.
  const named = Object.entries(steps).map(([name, step]) => [name, step * scale] as const);
  return Object.fromEntries(
    [...named, ['opacity', 'opacity'] as const].map(([name, step]) => [
      `${hue}-${name}`,
      colors[`${hue}-${step}`] ?? '',
    ]),
  );
}

/**
 * The overlay must follow the spread to replace the resolved "rgba(39, 43, 52, 0.7000)" with the
 * primitive "rgba(21, 24, 30, 0.7000)". Dropping the text and icon variants of "on-accent" leaves
 * 58 of 60 names.
 */
const combinedColors = {
  ...filterKeys(resolve(semanticColors), key => !key.endsWith('-on-accent')),
  'background-overlay': primitive.colors.neutral['opacity-black-70%'],
};
const combinedInteraction = resolve(interactionColors);

export const tokens = {
  decoration: {
    ...decorate('blue'),
    ...decorate('cyan'),
    ...decorate('orange'),
    ...decorate('pink'),
    ...decorate('purple'),
    'black-opacity': palette['opacity-black-60%'],
    'white-opacity': palette['opacity-white-10%'],
  },
  spacing: filterKeys<number>(spacing, (_key, points) => points <= 80),
  radius: filterKeys<number>(radii, key => key !== 'circle'),
  'colors-combined': combinedColors,
  colors: group(combinedColors),
  'interaction-combined': combinedInteraction,
  interaction: group(combinedInteraction),
};
