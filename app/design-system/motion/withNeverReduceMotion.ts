import {
  type AnimationCallback,
  ReduceMotion,
  type WithSpringConfig,
  withSpring,
} from 'react-native-reanimated';

/** A spring that runs also where the system asks for less motion. */
export function withNeverReduceMotionSpring(
  toValue: number,
  config?: WithSpringConfig,
  onEnd?: AnimationCallback,
): number {
  'worklet';
  return withSpring(toValue, { ...config, reduceMotion: ReduceMotion.Never }, onEnd);
}
