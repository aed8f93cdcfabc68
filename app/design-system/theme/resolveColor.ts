import type { ColorKey, SorrelTheme } from './SorrelTheme';

/** A colour key of the theme, or any colour that the platform knows, such as "#ffffff". */
export type ColorKeyOrValue = ColorKey | (string & {});

export function resolveColor(theme: SorrelTheme, color: ColorKeyOrValue): string {
  return Object.hasOwn(theme.colors, color) ? theme.colors[color as ColorKey] : color;
}
