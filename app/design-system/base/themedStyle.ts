/*
 * Decides which props of a themed component are styles and what they become. The lists below are
 * built once, when the module loads, and give each prop name the style keys it sets and the theme
 * table that its value is looked up in. `splitThemeProperties` then goes through the props of one
 * component, sending each either into the style or on to the wrapped component.
 */
import type { SorrelTheme, TextVariantKey } from '../theme/SorrelTheme';

type ThemeTable = 'colors' | 'spacing' | 'borderRadii';
type Property = { styles: readonly string[]; table?: ThemeTable };

/**
 * Takes names separated by single spaces; each one sets the style key of the same name.
 */
const named = (names: string, table?: ThemeTable): [string, Property][] =>
  names.split(' ').map(name => [name, { styles: [name], table }]);

const SIDES = { t: 'Top', r: 'Right', b: 'Bottom', l: 'Left', s: 'Start', e: 'End' };
/**
 * The empty key stands for all sides: it yields `m` for `margin` and `p` for `padding`.
 */
const AXES = { '': '', x: 'Horizontal', y: 'Vertical' };

/** `mt` for `marginTop`, `px` for `paddingHorizontal` and so on. */
const shorthands = (['margin', 'padding'] as const).flatMap(long =>
  Object.entries({ ...SIDES, ...AXES }).map(([short, side]): [string, Property] => [
    `${long[0]}${short}`,
    { styles: [`${long}${side}`], table: 'spacing' },
  ]),
);

const spacing = [
  ...named('gap rowGap columnGap', 'spacing'),
  ...['margin', 'padding'].flatMap(long =>
    Object.values({ ...SIDES, ...AXES }).flatMap(side => named(`${long}${side}`, 'spacing')),
  ),
  ...shorthands,
];

const layout = named(
  'alignContent alignItems alignSelf aspectRatio flex flexBasis flexDirection flexGrow flexShrink flexWrap height justifyContent maxHeight maxWidth minHeight minWidth opacity overflow width',
);

const box = [
  ...spacing,
  ...layout,
  ...named('bottom end left position right start top zIndex'),
  ...named(
    'borderStyle borderWidth borderTopWidth borderRightWidth borderBottomWidth borderLeftWidth borderStartWidth borderEndWidth elevation shadowOffset shadowOpacity shadowRadius',
  ),
  ...named(
    'backgroundColor borderColor borderTopColor borderRightColor borderBottomColor borderLeftColor borderStartColor borderEndColor shadowColor',
    'colors',
  ),
  ...named(
    'borderRadius borderTopLeftRadius borderTopRightRadius borderBottomLeftRadius borderBottomRightRadius borderTopStartRadius borderTopEndRadius borderBottomStartRadius borderBottomEndRadius',
    'borderRadii',
  ),
];

const text = [
  ...spacing,
  ...layout,
  ...named('color textDecorationColor textShadowColor', 'colors'),
  ...named(
    'fontFamily fontSize fontStyle fontVariant fontWeight includeFontPadding letterSpacing lineHeight textAlign textAlignVertical textDecorationLine textDecorationStyle textShadowOffset textShadowRadius textTransform verticalAlign writingDirection',
  ),
];

/** The props that each kind of component turns into styles, such as `mt` and `color`. */
const themeProperties = {
  box: new Map(box),
  text: new Map(text),
  input: new Map([...box, ...text]),
};

export type Vocabulary = keyof typeof themeProperties;

/** Turns a component's theme properties into a style, and returns its other properties unchanged. */
export function splitThemeProperties(
  vocabulary: Vocabulary,
  props: Record<string, unknown>,
  theme: SorrelTheme,
) {
  const properties = themeProperties[vocabulary];
  const isText = vocabulary === 'text';
  const variant = (props.variant ?? 'defaults') as TextVariantKey;
  // Copied, because the loop below writes into it and the theme's variant must stay as it is. The
  // variant comes first so that single properties override it.
  const style: Record<string, unknown> = isText ? { ...theme.textVariants[variant] } : {};
  const others: Record<string, unknown> = {};
  for (const [name, value] of Object.entries(props)) {
    // Already used above. For a box or an input, `variant` is an ordinary prop and is passed on.
    if (isText && name === 'variant') continue;
    const property = properties.get(name);
    // A theme property that is undefined lands in neither result, so it can't erase a value of the
    // variant.
    if (!property) others[name] = value;
    else if (value !== undefined) {
      const table: Record<string, unknown> = property.table ? theme[property.table] : {};
      // A value that isn't a key of the table is used as it is, and so is any value without a
      // table: `flex={1}` gives `flex: 1`. If two props set the same key, such as `mt` and
      // `marginTop`, the later one wins.
      for (const target of property.styles) style[target] = table[String(value)] ?? value;
    }
  }
  return { style, others };
}
