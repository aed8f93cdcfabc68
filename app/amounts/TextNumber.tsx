/*
 * Sets numbers in tabular figures on one line, and looks up a variant's style in the theme for
 * components that calculate with its font size.
 */
import { Text, type TextProps } from 'app/design-system/base/Text';
import type { TextVariantKey } from 'app/design-system/theme/SorrelTheme';
import { useSorrel } from 'app/design-system/theme/useSorrel';

export type TextNumberProps = Omit<TextProps, 'variant'> & {
  variant?: Exclude<TextVariantKey, 'defaults'>;
};

/** A line of text whose digits all have the same width. */
export function TextNumber({ style, ...props }: TextNumberProps) {
  // The caller's props and style come last, so they win over these defaults.
  return <Text numberOfLines={1} {...props} style={[{ fontVariant: ['tabular-nums'] }, style]} />;
}

export function useTextVariant(variant: TextVariantKey) {
  const { textVariants } = useSorrel();
  if (!variant) throw new Error('Invalid variant');
  return textVariants[variant];
}
