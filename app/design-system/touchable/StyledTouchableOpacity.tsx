import type { ComponentProps, Ref } from 'react';
import { TouchableOpacity, type TouchableOpacityProps, type View } from 'react-native';
import { debugOutline, themedBox } from '../base/themedComponents';
import type { SorrelTheme } from '../theme/SorrelTheme';
import { DEFAULT_HIT_SLOP, TOUCHABLE_OPACITY_ACTIVE_VALUE } from './touchFeedback';

const ThemedTouchable = themedBox<SorrelTheme, TouchableOpacityProps>(TouchableOpacity);

export type StyledTouchableOpacityProps = Omit<ComponentProps<typeof ThemedTouchable>, 'ref'> & {
  ref?: Ref<View>;
  debug?: boolean;
};

/** A box that fades while it is held. */
export function StyledTouchableOpacity({ debug, ...props }: StyledTouchableOpacityProps) {
  return (
    <ThemedTouchable
      accessibilityRole="button"
      activeOpacity={TOUCHABLE_OPACITY_ACTIVE_VALUE}
      hitSlop={DEFAULT_HIT_SLOP}
      {...debugOutline(debug)}
      {...props}
    />
  );
}
