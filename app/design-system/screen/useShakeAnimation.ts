import { useCallback } from 'react';
import {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { Haptick } from '../touchable/Haptick';

const STEP = { duration: 60, easing: Easing.linear };
const OFFSETS = [10, -10, 0, 10, -10, 0];

/**
 * Shakes a view sideways, with haptic feedback, to show that an action is refused. Also with reduced motion, since the
 * shake is often the only visible sign.
 */
export function useShakeAnimation() {
  const offset = useSharedValue(0);
  const play = useCallback(() => {
    Haptick.tremble();
    const steps = OFFSETS.map(target => withTiming(target, STEP));
    offset.value = withSequence(ReduceMotion.Never, ...steps);
  }, [offset]);
  const animatedStyle = useAnimatedStyle(() => ({ transform: [{ translateX: offset.value }] }));
  return { play, animatedStyle };
}
