/*
 * Turns a button's shared state and scale into animated styles for its surface, bounce and label.
 * The colours of each state are resolved beforehand in a memo, so the animated styles just look up
 * the entry for `state.value`.
 */
import { useMemo } from 'react';
import {
  type SharedValue,
  useAnimatedStyle,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { animatedCommonConfigs } from '../motion/springs';
import { useSorrel } from '../theme/useSorrel';
import type { BounceSpring } from './bounce';
import { type ButtonState, resolveStates, type StateColorTable } from './buttonInteraction';

const COLOR_TRANSITION = { duration: 320 };

type ButtonMotion = {
  state: SharedValue<ButtonState>;
  colorKeys: StateColorTable;
  isBouncing: boolean;
  scale: SharedValue<number>;
  spring?: BounceSpring;
};

/** The press feedback of a button's surface and label. It runs without drawing the button again. */
export function useButtonStyles({ state, colorKeys, isBouncing, scale, spring }: ButtonMotion) {
  const { colors } = useSorrel();
  const { backgrounds, labels } = useMemo(() => {
    // A bouncing button keeps its default surface while pressed, and the scale shows the press
    // instead. Labels use the unchanged table, so they still take their pressed colour.
    const surfaces = isBouncing ? { ...colorKeys, pressed: colorKeys.default } : colorKeys;
    return {
      backgrounds: resolveStates(surfaces, 'backgroundColor', colors),
      labels: resolveStates(colorKeys, 'labelColor', colors),
    };
  }, [colorKeys, isBouncing, colors]);
  const surfaceStyle = useAnimatedStyle(() => ({
    backgroundColor: withTiming(backgrounds[state.value], COLOR_TRANSITION),
  }));
  // Fields set in `spring` override the common ones.
  const bounceStyle = useAnimatedStyle(() =>
    isBouncing
      ? {
          transform: [
            { scale: withSpring(scale.value, { ...animatedCommonConfigs.spring, ...spring }) },
          ],
        }
      : {},
  );
  // Unlike the surface, the label changes colour at once, without a transition.
  const labelStyle = useAnimatedStyle(() => ({ color: labels[state.value] }));
  return { surfaceStyle, bounceStyle, labelStyle };
}
