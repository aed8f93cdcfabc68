/*
 * Adds a search icon, a clear button and a validity message to `TextInput`. Without `isValid` the
 * result is the bare input. With it, the input and its message share an outer container, and
 * `false` also gives the box its critical look.
 */
import type { ReactNode } from 'react';
import { FadeIn } from 'react-native-reanimated';
import { Announced } from '../base/Announced';
import { useForwardRef } from '../base/hooks';
import { Text } from '../base/Text';
import { ReanimatedView, StyledPressable, View, type ViewProps } from '../base/View';
import { CheckCircle } from '../icons/CheckCircle';
import { MagnifyingGlass } from '../icons/MagnifyingGlass';
import { WarningOctagon } from '../icons/WarningOctagon';
import { XCircle } from '../icons/XCircle';
import { LEAVES_FOCUS } from '../keyboard/leavesFocus';
import { commonLabel } from '../labels/appLabels';
import { DEFAULT_HIT_SLOP } from '../touchable/TouchArea';
import { TextInput, type TextInputProps } from './TextInput';

type DefaultTextInputProps = Omit<
  TextInputProps,
  'placeholder' | 'critical' | 'prefixComponent' | 'suffixComponent'
> & {
  /**
   * Passed on as `placeholder`, the spelling that this component's props leave out.
   */
  placeHolder?: string;
  /** Puts a magnifying glass before the text. */
  isSearch?: boolean;
  /**
   * The size of the magnifying glass. The clear button and the message icons have fixed sizes.
   */
  iconSize?: number;
  /** Adds a button that clears the field, shown while the field has text. */
  onClear?: () => void;
  /** Shown after the text, in place of the clear button. */
  suffixComponent?: ReactNode;
  /** If given, the field shows whether its text is valid, with `errorText` or `validText` below it. */
  isValid?: boolean;
  /**
   * Shown only while `isValid` is `false`. If it is missing or empty, the box alone shows the
   * error.
   */
  errorText?: string;
  validText?: string;
  /**
   * Has an effect only if `isValid` is given, as there is no outer container otherwise.
   */
  outerContainerProps?: ViewProps;
};

export function DefaultTextInput({
  ref,
  value,
  placeHolder = '',
  height = 44,
  isSearch = false,
  iconSize = 16,
  onClear,
  suffixComponent,
  containerProps,
  isValid,
  errorText,
  validText,
  outerContainerProps,
  ...props
}: DefaultTextInputProps) {
  // The component needs a ref of its own to focus the field, besides the one the caller may pass.
  const inputRef = useForwardRef(ref);
  const clear = () => {
    onClear?.();
    // Pressing the button may have taken the focus from the field, so it is given back for further
    // typing.
    inputRef.current?.focus();
  };
  // Props spread after `keyboardAppearance` can override it, while those below the spread are
  // fixed here. The clear button needs a non-empty `value`, so a field without that prop doesn't
  // show one. A `suffixComponent` of `null` still allows the button, because `??` skips it, but
  // `false` doesn't.
  const input = (
    <TextInput
      keyboardAppearance="dark"
      {...props}
      ref={inputRef}
      value={value}
      placeholder={placeHolder}
      height={height}
      critical={isValid === false}
      prefixComponent={isSearch && <MagnifyingGlass size={iconSize} />}
      suffixComponent={
        suffixComponent ?? (onClear && value ? <ClearButton onPress={clear} /> : undefined)
      }
      containerProps={isValid === undefined ? containerProps : { mb: '0' }}
    />
  );
  // Tests for `undefined`, since `false` must go on to the error. A change between `undefined` and
  // a boolean mounts a new input, because the root element changes, whereas one between `true` and
  // `false` keeps it.
  if (isValid === undefined) return input;
  return (
    <View {...outerContainerProps}>
      {input}
      {isValid
        ? validText && <ValidLine text={validText} />
        : errorText && <ErrorLine text={errorText} />}
    </View>
  );
}

/**
 * The icon has no text, so the label is the button's only name for screen readers.
 */
export function ClearButton({ onPress }: { onPress: () => void }) {
  return (
    <StyledPressable
      role="button"
      aria-label={commonLabel.clearText}
      hitSlop={DEFAULT_HIT_SLOP}
      {...LEAVES_FOCUS}
      onPress={onPress}
    >
      <XCircle size={20} weight="fill" />
    </StyledPressable>
  );
}

/**
 * The text may shrink, so that a long message wraps beside the icon instead of running out of the
 * row.
 */
function ErrorLine({ text }: { text: string }) {
  return (
    <View role="alert" flexDirection="row" alignItems="center" mt="S" gap="XS">
      <Announced content={text} />
      <WarningOctagon size={16} color="icon-critical" />
      <Text color="text-critical" flexShrink={1}>
        {text}
      </Text>
    </View>
  );
}

/**
 * Fades in when it mounts, so a new text in a field that stays valid appears without a fade.
 */
function ValidLine({ text }: { text: string }) {
  return (
    <ReanimatedView entering={FadeIn} flexDirection="row" alignItems="center" mt="S" gap="S">
      <CheckCircle size={16} weight="fill" color="text-success" />
      <Text color="text-success" flexShrink={1}>
        {text}
      </Text>
    </ReanimatedView>
  );
}
