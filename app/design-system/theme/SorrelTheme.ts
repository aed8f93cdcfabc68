/*
 * Builds the theme object from the design tokens and derives the key types from it. `resolve`
 * turns names of palette entries into colour strings once, when the module loads, so
 * `resolveColor` needs a single lookup for a key.
 */
import { type PaletteKey, palette, translucent } from '../tokens/palette';
import { interactionColors, semanticColors } from '../tokens/semanticColors';
import { radii, spacing } from '../tokens/sizes';
import { headings, typography } from '../tokens/typography';

function resolve<Key extends string>(keys: Record<Key, PaletteKey>): Record<Key, string> {
  const colors = Object.entries<PaletteKey>(keys).map(([key, color]) => [key, palette[color]]);
  return Object.fromEntries(colors) as Record<Key, string>;
}

/**
 * Later entries win over earlier ones of the same name: palette names over resolved ones, and the
 * literal at the end over both.
 */
export const dark = {
  colors: {
    ...resolve(semanticColors),
    ...resolve(interactionColors),
    transparent: 'transparent',
    ...palette,
    'surface-button-default': '#d7e5f8',
  },
  spacing,
  borderRadii: radii,
  textVariants: { ...typography, ...headings },
};

export type SorrelTheme = typeof dark;
export type ColorKey = keyof SorrelTheme['colors'];
export type TextVariantKey = keyof SorrelTheme['textVariants'];

/** Every mode shows the dark theme. */
export const ThemeCollection = { default: dark, sun: dark, moon: dark };

export type ThemeMode = keyof typeof ThemeCollection;

/** A colour key of the theme, or any colour that the platform knows, such as "#ffffff". */
export type ColorKeyOrValue = ColorKey | (string & {});

export function resolveColor(theme: SorrelTheme, color: ColorKeyOrValue): string {
  // Checks own properties, so that an inherited name such as "constructor" is passed through like
  // "#ffffff" instead of yielding a function.
  return Object.hasOwn(theme.colors, color) ? theme.colors[color as ColorKey] : color;
}

/** Such as `opacify(50, '#136aec')`: "rgba(19, 106, 236, 0.5000)". */
export const opacify = (percentage: number, hex: string): string =>
  translucent(hex, percentage / 100);
