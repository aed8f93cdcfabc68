/*
 * Gives each button size its height and the measures of its content. Both tables are keyed by the
 * `ButtonSizes` strings, so a new size doesn't compile until each has an entry for it.
 */
import type { TextVariantKey } from '../theme/SorrelTheme';
import type { SpacingKey } from '../tokens/sizes';

export const ButtonSizes = {
  Regular: 'regular',
  Small: 'small',
  XSmall: 'xsmall',
} as const;
export type ButtonSizes = (typeof ButtonSizes)[keyof typeof ButtonSizes];

/** The height of a button. */
export const BUTTON_SIZE: Record<ButtonSizes, number> = { regular: 52, small: 36, xsmall: 28 };

export const SUFFIX_ICON_SIZE = 20;

type ContentLayout = {
  padding: SpacingKey;
  labelVariant: Exclude<TextVariantKey, 'defaults'>;
  prefixIconSize: number;
  /** Between an icon and the label. */
  gap: SpacingKey;
};

/**
 * Small and extra small share the prefix icon size of 16, but not the padding, label style or gap.
 */
export const contentLayouts: Record<ButtonSizes, ContentLayout> = {
  regular: { padding: 'L', labelVariant: 'body-m-strong', prefixIconSize: 20, gap: '8' },
  small: { padding: 'L', labelVariant: 'body-m-strong', prefixIconSize: 16, gap: '8' },
  xsmall: { padding: 'S', labelVariant: 'body-s-strong', prefixIconSize: 16, gap: '4' },
};
