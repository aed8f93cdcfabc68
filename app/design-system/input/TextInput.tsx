import type { ReactNode } from 'react';
import type { TextInputProps as PlatformProps } from 'react-native';
import {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { ReanimatedView, type ReanimatedViewProps } from '../base/View';
import { opacify } from '../theme/SorrelTheme';
import { useSorrel, useTheme } from '../theme/useSorrel';
import { BackwardContext, BackwardContextState, GLOW_WIDTH } from './BackwardContext';
import { StyledTextInput, type StyledTextInputProps } from './StyledTextInput';

const KEYBOARDS = { default: 'dark', moon: 'dark', sun: 'light' } as const;
const DEFAULT_GLOW = opacify(10, '#FFFFFF');
const FADE = { duration: 280 };

type Accessory =
  | ReactNode
  /** Isn't called again when the focus changes. To follow the focus, use `focused` in an animated style. */
  | ((field: { focused: SharedValue<boolean>; color: string }) => ReactNode);

export type TextInputProps = Omit<StyledTextInputProps, 'height' | 'readOnly'> & {
  disabled?: boolean;
  critical?: boolean;
  filled?: boolean;
  /** Changes only the look. To prevent editing, use `disabled`. */
  readOnly?: boolean;
  lessRounded?: boolean;
  /** The height of the box. Its row is 8 points higher, which leaves room for the glow. */
  height?: number;
  /** A colour such as "#ffffff", not a key of the theme. */
  glowColor?: string;
  prefixComponent?: Accessory;
  suffixComponent?: Accessory;
  containerProps?: ReanimatedViewProps;
};

/** A single-line field in a box that shows its state. Typing re-renders only the field. */
export function TextInput({
  disabled = false,
  critical = false,
  filled = false,
  readOnly = false,
  lessRounded = false,
  height = 56,
  glowColor = DEFAULT_GLOW,
  prefixComponent,
  suffixComponent,
  containerProps,
  onFocus,
  onBlur,
  ...props
}: TextInputProps) {
  const { colors } = useSorrel();
  const { themeMode } = useTheme();
  const isFocused = useSharedValue(false);
  const fade = useAnimatedStyle(() => ({ opacity: withTiming(disabled ? 0.4 : 1, FADE) }));

  const renderAccessory = (accessory: Accessory) =>
    typeof accessory === 'function'
      ? accessory({ focused: isFocused, color: colors['text-on-secondary'] })
      : accessory;

  const focus: PlatformProps['onFocus'] = event => {
    isFocused.value = true;
    onFocus?.(event);
  };
  const blur: PlatformProps['onBlur'] = event => {
    isFocused.value = false;
    onBlur?.(event);
  };

  return (
    <ReanimatedView
      flexDirection="row"
      alignItems="center"
      height={height + 2 * GLOW_WIDTH}
      my="S"
      px="L"
      {...containerProps}
      style={[fade, containerProps?.style]}
    >
      <BackwardContext
        restingState={getRestingState({ readOnly, disabled, critical })}
        isFocused={isFocused}
        filled={filled}
        radius={lessRounded ? 8 : 40}
        glowColor={glowColor}
      />
      {renderAccessory(prefixComponent)}
      <StyledTextInput
        color="text-on-secondary"
        autoCorrect={false}
        autoCapitalize="none"
        editable={!disabled}
        placeholderTextColor={colors['text-on-subdued']}
        selectionColor={colors['text-on-secondary']}
        keyboardAppearance={KEYBOARDS[themeMode]}
        flex={1}
        minWidth={0}
        alignSelf="stretch"
        ml={prefixComponent ? 'S' : undefined}
        mr={suffixComponent ? 'S' : undefined}
        {...(critical && INVALID)}
        {...props}
        onFocus={focus}
        onBlur={blur}
      />
      {renderAccessory(suffixComponent)}
    </ReanimatedView>
  );
}

// For screen readers in browsers. React Native's types lack this property.
const INVALID = { 'aria-invalid': true };

function getRestingState(field: { readOnly: boolean; disabled: boolean; critical: boolean }) {
  if (field.readOnly) return BackwardContextState.ReadOnly;
  if (field.disabled) return BackwardContextState.Disabled;
  return field.critical ? BackwardContextState.Critical : BackwardContextState.Default;
}
