/**
 * Defines the text styles as a font family, a size and an absolute line height. The weight lies in
 * the family's name, so a style changes weight by changing its family, not through `fontWeight`.
 * `TypeStyle` offers the style names as constants, `typography` holds their values, and `headings`
 * gives short names to the display styles.
 */
const style = (fontFamily: string, fontSize: number, lineHeight: number) => ({
  fontFamily,
  fontSize,
  lineHeight,
});

const REGULAR = 'WorkSans-Regular';
const MEDIUM = 'WorkSans-Medium';
const SEMI_BOLD = 'WorkSans-SemiBold';

/**
 * The values must match the keys of `typography` by hand, as no type links the two objects.
 */
export const TypeStyle = {
  BodyS: 'body-s',
  BodySMono: 'body-s-mono',
  BodySStrong: 'body-s-strong',
  BodyM: 'body-m',
  BodyMMono: 'body-m-mono',
  BodyMStrong: 'body-m-strong',
  BodyXS: 'body-xs',
  LabelM: 'label-m',
  LabelS: 'label-s',
  Heading: 'heading',
  DisplayS: 'display-s',
  DisplayM: 'display-m',
  DisplayL: 'display-l',
  DisplayXL: 'display-xl',
  DisplayXXL: 'display-xxl',
  H6Strong: 'h6-strong',
  H5Strong: 'h5-strong',
  H4Strong: 'h4-strong',
  H3Strong: 'h3-strong',
  H2Strong: 'h2-strong',
  H1Strong: 'h1-strong',
} as const;

/**
 * Shared, so that `defaults` and "body-s" can't drift apart.
 */
const bodyS = style(REGULAR, 14, 20);

/**
 * The display and strong styles differ only in weight up to 24 points. From 32 points, both are
 * SemiBold and equal.
 */
export const typography = {
  defaults: bodyS,
  'body-s': bodyS,
  'body-s-mono': style(REGULAR, 14, 20),
  'body-s-strong': style(MEDIUM, 14, 20),
  'body-m': style(REGULAR, 16, 22),
  'body-m-mono': style(REGULAR, 16, 22),
  'body-m-strong': style(MEDIUM, 16, 22),
  'body-xs': style(REGULAR, 12, 16),
  'label-m': style(SEMI_BOLD, 13, 16),
  'label-s': style(SEMI_BOLD, 11, 14),
  heading: style(MEDIUM, 18, 26),
  'display-s': style(MEDIUM, 20, 28),
  'display-m': style(MEDIUM, 24, 30),
  'display-l': style(SEMI_BOLD, 32, 36),
  'display-xl': style(SEMI_BOLD, 40, 52),
  'display-xxl': style(SEMI_BOLD, 56, 60),
  'h6-strong': style(SEMI_BOLD, 18, 26),
  'h5-strong': style(SEMI_BOLD, 20, 28),
  'h4-strong': style(SEMI_BOLD, 24, 30),
  'h3-strong': style(SEMI_BOLD, 32, 36),
  'h2-strong': style(SEMI_BOLD, 40, 52),
  'h1-strong': style(SEMI_BOLD, 56, 60),
};

/**
 * These names stand for the display styles, not for the strong headings above: "h4" is Medium, and "h4-strong" is
 * SemiBold.
 */
export const headings = {
  h6: typography.heading,
  h5: typography['display-s'],
  h4: typography['display-m'],
  h3: typography['display-l'],
  h2: typography['display-xl'],
  h1: style(SEMI_BOLD, 56, 60),
};
