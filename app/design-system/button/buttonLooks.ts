/*
 * Holds the looks of buttons as plain data: colour keys by variant and state, and measures by
 * size. A colour is found in two steps: `getColorKey` picks the key of a role or its fallback, and
 * `resolveStates` turns the keys of the three states into colour values of the given theme. The
 * `Record` types make the compiler demand an entry for each variant, state and size, so a new name
 * also needs its entries in the tables.
 */
import type { ColorKey, TextVariantKey } from '../theme/SorrelTheme';
import type { SpacingKey } from '../tokens/sizes';

/**
 * The constant and the type below share a name, so one import gives both `ButtonVariants.Primary`
 * as a value and the union of these strings as a type.
 */
export const ButtonVariants = {
  Primary: 'primary',
  Secondary: 'secondary',
  Critical: 'critical',
  PlainCritical: 'plain-critical',
  PlainMonochrome: 'plain-monochrome',
  PlainLink: 'plain-link',
  Accent: 'accent',
  Subtle: 'subtle',
  PlainNoPadding: 'plain-no-padding',
} as const;
export type ButtonVariants = (typeof ButtonVariants)[keyof typeof ButtonVariants];

/**
 * These strings are also the keys of the colour tables, so an animated style can look up its
 * colour directly by the shared `state` value.
 */
export const ButtonState = {
  Default: 'default',
  Pressed: 'pressed',
  Disabled: 'disabled',
} as const;
export type ButtonState = (typeof ButtonState)[keyof typeof ButtonState];

/**
 * Keys of theme colours, not colour values. A role that is left out gets its fallback in
 * `getColorKey`.
 */
export type StateColors = {
  backgroundColor?: ColorKey;
  labelColor?: ColorKey;
  borderColor?: ColorKey;
};

/**
 * Roles may be missing, but states may not: `resolveStates` reads all three.
 */
export type StateColorTable = Record<ButtonState, StateColors>;

/**
 * Without a `backgroundColor` the surface is transparent. So `plain-link` at rest shows only its
 * label, and a press brings in `surface-plain-pressing`. `plain-no-padding` has no background in
 * any state, so among its colours only the label's shows a press.
 */
export const ButtonInteraction: Record<ButtonVariants, StateColorTable> = {
  primary: {
    default: { backgroundColor: 'surface-primary-default', labelColor: 'text-on-primary' },
    pressed: { backgroundColor: 'surface-primary-pressing', labelColor: 'text-on-primary' },
    disabled: { backgroundColor: 'surface-primary-disable', labelColor: 'text-on-disable' },
  },
  // `SecondaryBackground` draws the surface of this variant. It ignores `backgroundColor`.
  secondary: {
    default: { borderColor: 'border-secondary-default', labelColor: 'text-on-secondary' },
    pressed: { borderColor: 'border-secondary-hover', labelColor: 'text-on-secondary' },
    disabled: {
      backgroundColor: 'surface-secondary-disable',
      borderColor: 'border-secondary-disable',
      labelColor: 'text-on-disable',
    },
  },
  critical: {
    default: { backgroundColor: 'surface-critical-default', labelColor: 'text-on-critical' },
    pressed: { backgroundColor: 'surface-critical-pressing', labelColor: 'text-on-critical' },
    disabled: { backgroundColor: 'surface-critical-disable', labelColor: 'text-on-disable' },
  },
  'plain-critical': {
    default: { labelColor: 'text-on-critical-plain' },
    pressed: { backgroundColor: 'surface-critical-pressing', labelColor: 'text-on-critical-plain' },
    disabled: { labelColor: 'text-on-disable' },
  },
  'plain-monochrome': {
    default: { labelColor: 'text-on-secondary' },
    pressed: { backgroundColor: 'surface-plain-pressing', labelColor: 'text-on-secondary' },
    disabled: { labelColor: 'text-on-disable' },
  },
  'plain-link': {
    default: { labelColor: 'text-on-secondary-plain' },
    pressed: { backgroundColor: 'surface-plain-pressing', labelColor: 'text-on-secondary-plain' },
    disabled: { labelColor: 'text-on-disable' },
  },
  accent: {
    default: { backgroundColor: 'surface-accent-default', labelColor: 'text-on-accent' },
    pressed: { backgroundColor: 'surface-accent-hover', labelColor: 'text-on-accent' },
    disabled: { backgroundColor: 'surface-accent-disable', labelColor: 'text-on-disable' },
  },
  subtle: {
    default: { backgroundColor: 'surface-secondary-default', labelColor: 'text-on-secondary' },
    pressed: { backgroundColor: 'surface-secondary-pressing', labelColor: 'text-on-secondary' },
    disabled: { backgroundColor: 'surface-primary-disable', labelColor: 'text-on-disable' },
  },
  'plain-no-padding': {
    default: { labelColor: 'link-mono-default' },
    pressed: { labelColor: 'link-mono-pressing' },
    disabled: { labelColor: 'link-mono-disable' },
  },
};

/**
 * `satisfies` checks the keys without making the roles optional, so a lookup here can't give
 * undefined.
 */
const FALLBACKS = {
  backgroundColor: 'transparent',
  labelColor: 'text-on-primary',
  borderColor: 'border-default',
} as const satisfies StateColors;

type ColorRole = keyof StateColors;

/**
 * For `plain-critical` at rest, the role `backgroundColor` gives 'transparent'. A role set to
 * undefined counts as left out.
 */
export const getColorKey = (colors: StateColors, role: ColorRole): ColorKey =>
  colors[role] ?? FALLBACKS[role];

/** The colour of one role in each state, as colour values for an animation. */
export const resolveStates = (
  table: StateColorTable,
  role: ColorRole,
  themeColors: Record<ColorKey, string>,
): Record<ButtonState, string> => ({
  default: themeColors[getColorKey(table.default, role)],
  pressed: themeColors[getColorKey(table.pressed, role)],
  disabled: themeColors[getColorKey(table.disabled, role)],
});

export const ButtonSizes = {
  Regular: 'regular',
  Small: 'small',
  XSmall: 'xsmall',
} as const;
export type ButtonSizes = (typeof ButtonSizes)[keyof typeof ButtonSizes];

/** The height of a button. */
export const BUTTON_SIZE: Record<ButtonSizes, number> = { regular: 52, small: 36, xsmall: 28 };

/**
 * The same for each button size, unlike the prefix icon, which shrinks from 20 to 16 below the
 * regular size.
 */
export const SUFFIX_ICON_SIZE = 20;

/**
 * Padding, gap and label style are keys of the theme. The icon size is a plain number, used as
 * both width and height of the icon's box.
 */
type ContentLayout = {
  padding: SpacingKey;
  labelVariant: Exclude<TextVariantKey, 'defaults'>;
  prefixIconSize: number;
  /** Between an icon and the label. */
  gap: SpacingKey;
};

/**
 * A small button differs from a regular one only in its prefix icon. An extra small one shares
 * that icon size but has its own padding, label style and gap.
 */
export const contentLayouts: Record<ButtonSizes, ContentLayout> = {
  regular: { padding: 'L', labelVariant: 'body-m-strong', prefixIconSize: 20, gap: '8' },
  small: { padding: 'L', labelVariant: 'body-m-strong', prefixIconSize: 16, gap: '8' },
  xsmall: { padding: 'S', labelVariant: 'body-s-strong', prefixIconSize: 16, gap: '4' },
};
