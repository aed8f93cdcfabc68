/*
 * Wraps the themed touchable so that its presses pass through `useAimedPress` and its touch area
 * grows through a `TouchArea` behind the children. While disabled, it has no such area.
 */
import type { ComponentProps, Ref } from 'react';
import { TouchableOpacity, type TouchableOpacityProps, type View } from 'react-native';
import { debugOutline, themedBox } from '../base/themedComponents';
import type { SorrelTheme } from '../theme/SorrelTheme';
import { DEFAULT_HIT_SLOP, TouchArea } from './TouchArea';
import { useAimedPress } from './useAimedPress';

const ThemedTouchable = themedBox<SorrelTheme, TouchableOpacityProps>(TouchableOpacity);

export type StyledTouchableOpacityProps = Omit<ComponentProps<typeof ThemedTouchable>, 'ref'> & {
  ref?: Ref<View>;
  debug?: boolean;
  /** For `useAimedPress`, pressables of the same group are one control. */
  group?: string;
};

const TOUCHABLE_OPACITY_ACTIVE_VALUE = 0.66;

/** A pressable box that fades while it is pressed. */
export function StyledTouchableOpacity({
  debug,
  group,
  hitSlop = DEFAULT_HIT_SLOP,
  onPress,
  children,
  ...props
}: StyledTouchableOpacityProps) {
  // Props spread after the defaults can replace the role, the opacity and the delay. `onPress`
  // comes last and is taken out of `props`, so the filtered handler stays in force.
  return (
    <ThemedTouchable
      accessibilityRole="button"
      activeOpacity={TOUCHABLE_OPACITY_ACTIVE_VALUE}
      delayPressIn={0}
      hitSlop={hitSlop}
      {...debugOutline(debug)}
      {...props}
      onPress={useAimedPress(onPress, group)}
    >
      {!props.disabled && <TouchArea hitSlop={hitSlop} />}
      {children}
    </ThemedTouchable>
  );
}
