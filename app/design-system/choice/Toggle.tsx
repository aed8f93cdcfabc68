/*
 * Draws a track with a knob that slides across it, both animated from `active` and `disabled`. A
 * press, by touch or by the space key, runs one handler that reports the wanted value; the knob
 * moves once the parent passes that value back as `active`.
 */
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { pressBySpace } from '../base/pressByKey';
import { StyledPressable, type StyledPressableProps } from '../base/View';
import { SpringPreset } from '../motion/springs';
import { withNeverReduceMotionSpring } from '../motion/withNeverReduceMotion';
import { useSorrel } from '../theme/useSorrel';
import { Haptick } from '../touchable/Haptick';

/**
 * The gap between the knob and either end of the track. With a `size` of 16 the track is 2 * 16 +
 * 2 * 5 = 42 wide: the knob covers 5 to 21 when off and 21 to 37 when on, which leaves 5 again.
 */
const EDGE = 5;

/** For a row that contains a switch: keyboards and screen readers use the switch, not the row. */
export const BEHIND_SWITCH = {
  accessible: false,
  focusable: false,
  accessibilityRole: undefined,
} as const;

type ToggleProps = Omit<StyledPressableProps, 'children' | 'onPress'> & {
  active: boolean;
  onChange?: (active: boolean) => void;
  disabled?: boolean;
  /** The diameter of the knob; everything else follows from it. */
  size?: number;
  /** Plays haptic feedback on iPhones only. */
  iOSOnly?: boolean;
};

/** A controlled switch: a press only calls `onChange`. */
export function Toggle({
  active,
  onChange,
  disabled = false,
  size = 16,
  iOSOnly = true,
  ...props
}: ToggleProps) {
  const { colors } = useSorrel();
  const trackColor = colors[active ? 'surface-accent-default' : 'surface-secondary-default'];
  const knobColor = colors[active ? 'white-1' : 'white-0'];

  const trackStyle = useAnimatedStyle(() => ({
    backgroundColor: withTiming(trackColor),
    opacity: withNeverReduceMotionSpring(disabled ? 0.4 : 1, SpringPreset.common),
  }));
  // The knob travels exactly its own width, so a change to this distance must go with the track's
  // width.
  const knobStyle = useAnimatedStyle(() => ({
    backgroundColor: withTiming(knobColor),
    transform: [{ translateX: withTiming(active ? size : 0) }],
  }));

  // Without `onChange` the haptic feedback still plays, though nothing changes.
  const press = () => {
    onChange?.(!active);
    Haptick.tremble({ iOSOnly });
  };

  // `disabled` is taken out of `props`, so the spread can't undo it, and `onPress` comes after the
  // spread.
  return (
    <StyledPressable
      role="switch"
      aria-checked={active}
      alignSelf="flex-start"
      borderRadius="circle"
      disabled={disabled}
      {...(!disabled && pressBySpace(press))}
      {...props}
      onPress={press}
    >
      <Animated.View
        testID="idToggle"
        style={[
          {
            width: 2 * size + 2 * EDGE,
            height: size + 8,
            borderRadius: size + EDGE,
            justifyContent: 'center',
            overflow: 'hidden',
          },
          trackStyle,
        ]}
      >
        <Animated.View
          style={[{ width: size, height: size, borderRadius: size, marginLeft: EDGE }, knobStyle]}
        />
      </Animated.View>
    </StyledPressable>
  );
}
