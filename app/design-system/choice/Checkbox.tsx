/*
 * Draws a square box that keeps no state: the parent has to flip `active` after a press. When it
 * turns true, the filled layer mounts and fades in while the check mark zooms in; when it turns
 * false, both unmount without an exit animation.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { FadeIn, ZoomIn } from 'react-native-reanimated';
import { pressBySpace } from '../base/pressByKey';
import { ReanimatedView, StyledPressable, type StyledPressableProps } from '../base/View';
import { Check } from '../icons/Check';

type CheckboxProps = Omit<StyledPressableProps, 'children' | 'onPress' | 'style'> & {
  style?: StyleProp<ViewStyle>;
  active: boolean;
  onPress?: () => void;
};

/** A controlled checkbox: a press only calls `onPress`. */
export function Checkbox({ active, onPress, ...props }: CheckboxProps) {
  // `props` can replace the size, the colours and the space key handler. `style` is merged after
  // `styles.box`, and `onPress` comes last, dropping the press event.
  return (
    <StyledPressable
      role="checkbox"
      aria-checked={active}
      width={20}
      height={20}
      borderWidth={1}
      backgroundColor="surface-secondary-default"
      borderColor={active ? 'surface-accent-default' : 'border-secondary-default'}
      {...(onPress && !props.disabled && pressBySpace(onPress))}
      {...props}
      style={[styles.box, props.style]}
      onPress={onPress && (() => onPress())}
    >
      {active && (
        <ReanimatedView
          entering={FadeIn.duration(150)}
          flex={1}
          alignItems="center"
          justifyContent="center"
          backgroundColor="surface-accent-default"
          style={styles.fill}
        >
          <ReanimatedView entering={ZoomIn.duration(120)}>
            <Check size={16} color="icon-on-accent" />
          </ReanimatedView>
        </ReanimatedView>
      )}
    </StyledPressable>
  );
}

/**
 * Inside a border 1 wide, the inner corner radius is 4 - 1 = 3, which the fill follows.
 */
const styles = StyleSheet.create({ box: { borderRadius: 4 }, fill: { borderRadius: 3 } });
