import { device } from 'app/platform/device';
import { useEffect } from 'react';
import { Keyboard, type KeyboardEvent } from 'react-native';
import {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { useLatestHandler } from '../base/hooks';
import { getCoveredHeight } from './getCoveredHeight';

type SpringSetting = { mass?: number; damping?: number; stiffness?: number };

const RISING_SPRING: SpringSetting = { damping: 20, stiffness: 200, mass: 0.8 };
const FALLING_EASING = Easing.bezier(0.25, 0.46, 0.45, 0.94);
const LEAST_FALL_MS = 300;

type KeyboardOptions = {
  /** The space that the content already leaves free below it, such as the safe area. */
  bottomInset?: number;
  /** While true, an opening keyboard doesn't lift the content. A closing keyboard still lowers it. */
  animatedSkip?: SharedValue<boolean>;
};

/** The height that the keyboard covers above `bottomInset`, and a style that lifts content by that height. */
export function useKeyboardAvoidingStyles(
  { bottomInset = 0, animatedSkip }: KeyboardOptions = {},
  spring?: SpringSetting,
) {
  const height = useSharedValue(0);
  const offset = useSharedValue(0);
  const wasSkipped = useSharedValue(false);

  const rise = useLatestHandler((event: KeyboardEvent) => {
    // Kept in a constant: on phones, `height.value` still returns the old height here.
    const covered = getCoveredHeight(event) - bottomInset;
    height.value = covered;
    wasSkipped.value = animatedSkip?.value ?? false;
    offset.value = withSpring(-covered, spring ?? RISING_SPRING);
  });
  const fall = useLatestHandler((event: KeyboardEvent) => {
    height.value = 0;
    offset.value = spring
      ? withSpring(0, spring)
      : withTiming(0, {
          duration: Math.max(event.duration + 50, LEAST_FALL_MS),
          easing: FALLING_EASING,
        });
  });

  useEffect(() => {
    // Android reports the keyboard only after it has moved.
    const [shown, hidden] = device.isAndroid
      ? (['keyboardDidShow', 'keyboardDidHide'] as const)
      : (['keyboardWillShow', 'keyboardWillHide'] as const);
    const subscriptions = [Keyboard.addListener(shown, rise), Keyboard.addListener(hidden, fall)];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [rise, fall]);

  const style = useAnimatedStyle(() => ({
    transform: [{ translateY: wasSkipped.value && animatedSkip?.value ? 0 : offset.value }],
  }));
  return [height, style] as const;
}
