/*
 * Draws a number as a row of separate texts, so that its second piece can be smaller, bolder and
 * lower than the rest. The row is a single accessible element, and screen readers get the label
 * that the caller passes in place of the pieces.
 */
import { Text } from 'app/design-system/base/Text';
import { View } from 'app/design-system/base/View';
import { TextNumber, type TextNumberProps, useTextVariant } from './TextNumber';

/**
 * A share of the variant's font size: at size 14 the second piece moves down by 6.
 */
const LOWERED_BY = 3 / 7;

type NumberWithSubValuesProps = TextNumberProps & {
  /** Such as ["0.0", "4", "1234"]. The second piece is a count of zeros, shown as a subscript. */
  pieces: string[];
  prefix?: string;
  prefixGap?: boolean;
  suffix?: string;
  suffixGap?: boolean;
};

/** A number such as 0.0₄1234. */
export function NumberWithSubValues({
  pieces,
  variant = 'body-s',
  prefix = '',
  prefixGap = false,
  suffix = '',
  suffixGap = true,
  'aria-label': label,
  testID,
  ref,
  ...textProps
}: NumberWithSubValuesProps) {
  const { fontSize } = useTextVariant(variant);
  // The row itself handles alignment: 'right' pushes its texts to the end, and other values leave
  // them at the start.
  const { textAlign: _, ...prefixProps } = textProps;
  return (
    <View
      flexDirection="row"
      justifyContent={textProps.textAlign === 'right' ? 'flex-end' : 'flex-start'}
      accessible
      aria-label={label}
      testID={testID}
    >
      {prefix ? (
        <Text variant={variant} {...prefixProps}>
          {prefixGap ? `${prefix} ` : prefix}
        </Text>
      ) : null}
      {pieces.map((piece, index) => (
        <TextNumber
          key={index}
          variant={variant}
          {...textProps}
          {...(index === 1 && {
            fontSize: fontSize - 2,
            fontWeight: '800',
            marginHorizontal: 'XXS',
            style: { transform: [{ translateY: fontSize * LOWERED_BY }] },
          })}
        >
          {piece}
        </TextNumber>
      ))}
      {suffix ? (
        <Text variant={variant} {...textProps}>
          {suffixGap ? ` ${suffix}` : suffix}
        </Text>
      ) : null}
    </View>
  );
}
