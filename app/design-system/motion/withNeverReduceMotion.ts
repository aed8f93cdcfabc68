import {
  type AnimationCallback,
  ReduceMotion,
  type WithSpringConfig,
  type WithTimingConfig,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

/**
 * A timing animation that runs even if the user prefers reduced motion. Use it only for slight changes, such as a fade.
 */
export function withNeverReduceMotionTiming(
  toValue: number,
  config?: WithTimingConfig,
  onEnd?: AnimationCallback,
): number {
  'worklet';
  return withTiming(toValue, { ...config, reduceMotion: ReduceMotion.Never }, onEnd);
}

/**
 * A spring animation that runs even if the user prefers reduced motion. Use it only for slight changes, such as a fade.
 */
export function withNeverReduceMotionSpring(
  toValue: number,
  config?: WithSpringConfig,
  onEnd?: AnimationCallback,
): number {
  'worklet';
  return withSpring(toValue, { ...config, reduceMotion: ReduceMotion.Never }, onEnd);
}
