import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  interpolateColor,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  withTiming,
} from 'react-native-reanimated';
import { useSorrel } from '../theme/useSorrel';
import {
  ButtonInteraction,
  type ButtonState,
  resolveStates,
  type StateColorTable,
} from './buttonLooks';

// Most of the change comes first, so that even a tap of 80 ms is visible.
const easing = Easing.out(Easing.cubic);
const COLOR_TRANSITION = { duration: 320, easing };
const SHADOW_TRANSITION = { duration: 300, easing };

type ButtonMotion = {
  state: SharedValue<ButtonState>;
  colorKeys: StateColorTable;
  /** A bouncing button shows a press by its size, not by its background. */
  isBouncing: boolean;
  scale: SharedValue<number>;
};

/**
 * The press feedback of a button's surface and label. It runs without re-rendering the button. The values are animated,
 * not the styles: a style that calls `withTiming` runs a pointless animation whenever a button appears.
 */
export function useButtonStyles({ state, colorKeys, isBouncing, scale }: ButtonMotion) {
  const { colors } = useSorrel();
  const { backgrounds, labels } = useMemo(() => {
    const surfaces = isBouncing ? { ...colorKeys, pressed: colorKeys.default } : colorKeys;
    return {
      backgrounds: resolveStates(surfaces, 'backgroundColor', colors),
      labels: resolveStates(colorKeys, 'labelColor', colors),
    };
  }, [colorKeys, isBouncing, colors]);
  const surface = useDerivedValue(() => withTiming(backgrounds[state.value], COLOR_TRANSITION));
  const surfaceStyle = useAnimatedStyle(() => ({ backgroundColor: surface.value }));
  const bounceStyle = useAnimatedStyle(() =>
    isBouncing ? { transform: [{ scale: scale.value }] } : {},
  );
  const labelStyle = useAnimatedStyle(() => ({ color: labels[state.value] }));
  return { surfaceStyle, bounceStyle, labelStyle };
}

type SecondaryBackgroundProps = {
  state: SharedValue<ButtonState>;
  radius: number;
  isBouncing: boolean;
};

/** The surface of a secondary button: two inner shadows, which spread while the button is pressed. */
export function SecondaryBackground({ state, radius, isBouncing }: SecondaryBackgroundProps) {
  const { colors } = useSorrel();
  const borderColors = useMemo(() => {
    const { secondary } = ButtonInteraction;
    const shown = isBouncing ? { ...secondary, pressed: secondary.default } : secondary;
    return resolveStates(shown, 'borderColor', colors);
  }, [colors, isBouncing]);
  const restingShadow = colors['border-secondary-default'];
  const pressedShadow = colors['border-secondary-hover'];

  const spread = useDerivedValue(() =>
    withTiming(state.value === 'pressed' && !isBouncing ? 1 : 0, SHADOW_TRANSITION),
  );
  const surface = useAnimatedStyle(() => {
    const offset = interpolate(spread.value, [0, 1], [1, 12]);
    const shadow = {
      inset: true,
      offsetX: 0,
      blurRadius: interpolate(spread.value, [0, 1], [4, 30]),
      color: interpolateColor(spread.value, [0, 1], [restingShadow, pressedShadow]),
    };
    return {
      opacity: interpolate(spread.value, [0, 1], [0.6, 0.4]),
      boxShadow: [
        { ...shadow, offsetY: offset },
        { ...shadow, offsetY: -offset },
      ],
    };
  });
  const borderColor = useDerivedValue(() =>
    withTiming(borderColors[state.value], COLOR_TRANSITION),
  );
  const border = useAnimatedStyle(() => ({ borderColor: borderColor.value }));

  return (
    <>
      <Animated.View style={[styles.fill, styles.surface, { borderRadius: radius }, surface]} />
      <Animated.View style={[styles.fill, styles.border, { borderRadius: radius }, border]} />
    </>
  );
}

const styles = StyleSheet.create({
  fill: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    // Browsers paint positioned elements above others, such as the button's icon.
    zIndex: -1,
    pointerEvents: 'none',
  },
  surface: { backgroundColor: '#2d3032' },
  border: { borderWidth: 1.3 },
});
