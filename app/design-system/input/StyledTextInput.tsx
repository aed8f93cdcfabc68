import { BottomSheetTextInput } from '@gorhom/bottom-sheet';
import type {
  BackgroundColorProps,
  BorderProps,
  ColorProps,
  LayoutProps,
  SpacingProps,
  SpacingShorthandProps,
  TypographyProps,
} from '@shopify/restyle';
import { device } from 'app/platform/device';
import type { Ref } from 'react';
import {
  TextInput as PlatformTextInput,
  type TextInputInstance,
  type TextInputProps,
} from 'react-native';
import { themedInput } from '../base/themedComponents';
import type { SorrelTheme } from '../theme/SorrelTheme';
import { useSorrel } from '../theme/useSorrel';

type ThemedInputProps = TextInputProps &
  BackgroundColorProps<SorrelTheme> &
  BorderProps<SorrelTheme> &
  ColorProps<SorrelTheme> &
  LayoutProps<SorrelTheme> &
  TypographyProps<SorrelTheme> &
  SpacingProps<SorrelTheme> &
  SpacingShorthandProps<SorrelTheme>;

const ThemedInput = themedInput<ThemedInputProps>(PlatformTextInput);

// `BottomSheetTextInput` works on phones only. In browsers, the keyboard doesn't move a sheet anyway.
const ThemedSheetInput =
  device.isIOS || device.isAndroid
    ? themedInput<ThemedInputProps>(BottomSheetTextInput)
    : ThemedInput;

export type StyledTextInputProps = ThemedInputProps & {
  ref?: Ref<TextInputInstance>;
  /** Set this for an input inside a sheet, so that the sheet lifts it above the keyboard. */
  supportBottomSheet?: boolean;
};

// A browser's default focus ring has the style "auto", which ignores `outlineWidth`.
const WITHOUT_OUTLINE = { outlineStyle: 'solid', outlineWidth: 0 } as const;

/** A text field without a focus ring. Show the focus by a box around the field, or leave it to the caret. */
export function StyledTextInput({
  ref,
  supportBottomSheet,
  style,
  ...props
}: StyledTextInputProps) {
  const { colors } = useSorrel();
  const Input = supportBottomSheet ? ThemedSheetInput : ThemedInput;
  return (
    <Input
      ref={ref}
      backgroundColor="transparent"
      color="text-on-primary"
      placeholderTextColor={colors['text-on-secondary']}
      fontFamily="WorkSans-Regular"
      fontSize={16}
      autoComplete="off"
      selectionColor={colors['text-on-secondary-plain']}
      allowFontScaling={false}
      {...(props.editable === false && { tabIndex: -1 })}
      {...props}
      style={[WITHOUT_OUTLINE, style]}
    />
  );
}
