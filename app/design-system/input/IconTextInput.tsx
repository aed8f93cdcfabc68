/*
 * Puts a text field between two optional components in a bordered row of fixed height. The row
 * shows the focus, since the field inside has no focus ring. Focus is kept in React state, so each
 * change renders the row again.
 */
import { type ReactNode, useState } from 'react';
import { View, type ViewProps } from '../base/View';
import { useSorrel } from '../theme/useSorrel';
import { StyledTextInput, type StyledTextInputProps } from './StyledTextInput';

type IconTextInputProps = StyledTextInputProps & {
  /**
   * If given, the text keeps a gap of `S` from it. The same goes for `rightComponent`.
   */
  leftComponent?: ReactNode;
  rightComponent?: ReactNode;
  containerProps?: ViewProps;
};

/** A compact outlined field. */
export function IconTextInput({
  leftComponent,
  rightComponent,
  containerProps,
  onFocus,
  onBlur,
  ...props
}: IconTextInputProps) {
  const { colors } = useSorrel();
  // Thickens the border from 1 to 2 and changes its colour. The fixed height keeps the row's outer
  // size the same.
  const [isFocused, setFocused] = useState(false);
  return (
    <View
      {...containerProps}
      flexDirection="row"
      alignItems="center"
      height={44}
      px="L"
      borderRadius="button-mobile"
      borderWidth={isFocused ? 2 : 1}
      borderColor={isFocused ? 'text-on-secondary-plain' : 'border-secondary-default'}
    >
      {leftComponent}
      <StyledTextInput
        autoCorrect={false}
        autoCapitalize="none"
        placeholderTextColor={colors['text-on-subdued']}
        {...props}
        flex={1}
        height={44}
        color="text-on-secondary"
        ml={leftComponent ? 'S' : '0'}
        mr={rightComponent ? 'S' : '0'}
        onFocus={event => {
          // These handlers come after the spread and would replace the caller's, which is why
          // those are taken out of the props and called here.
          setFocused(true);
          onFocus?.(event);
        }}
        onBlur={event => {
          setFocused(false);
          onBlur?.(event);
        }}
      />
      {rightComponent}
    </View>
  );
}
