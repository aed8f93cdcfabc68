import { interactionColors } from '../tokens/interactionColors';
import { type PaletteKey, palette } from '../tokens/palette';
import { radii } from '../tokens/radii';
import { semanticColors } from '../tokens/semanticColors';
import { spacing } from '../tokens/spacing';
import { headings, typography } from '../tokens/typography';

function resolve<Key extends string>(keys: Record<Key, PaletteKey>): Record<Key, string> {
  const colors = Object.entries<PaletteKey>(keys).map(([key, color]) => [key, palette[color]]);
  return Object.fromEntries(colors) as Record<Key, string>;
}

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
