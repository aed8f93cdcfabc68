/*
 * Draws an SVG ring whose stroke grows from nothing to a full circle in each round, without end.
 * The animation and an interval timer start in the same effect with the same duration, so the
 * callback falls at about the end of a round. Changing the duration restarts both.
 */
import { useLatestHandler } from 'app/design-system/base/hooks';
import { useEffect } from 'react';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedProps,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Circle, Svg } from 'react-native-svg';

const AnimatedCircle = Animated.createAnimatedComponent(Circle);

interface CountdownCircleProps {
  size?: number;
  strokeWidth?: number;
  color?: string;
  /** Milliseconds for one round. */
  duration?: number;
  /** Called after every round but the first. */
  onAnimationEnd?: () => void;
}

/** A ring that fills, again and again. */
export function CountdownCircle({
  size = 24,
  strokeWidth = 2,
  color = '#FFF',
  duration = 2000,
  onAnimationEnd,
}: CountdownCircleProps) {
  // The stroke is centred on the radius. With size 24 and width 2 the radius is 11, so the outer
  // edge lies at 12 and is not cut off.
  const radius = (size - strokeWidth) / 2;
  const length = 2 * Math.PI * radius;
  const progress = useSharedValue(0);
  const end = useLatestHandler(onAnimationEnd);
  useEffect(() => {
    const round = { duration, easing: Easing.linear, reduceMotion: ReduceMotion.Never };
    progress.value = 0;
    // With -1 it repeats endlessly, and with `false` each round starts again from 0 instead of
    // running backwards.
    progress.value = withRepeat(withTiming(1, round), -1, false, undefined, ReduceMotion.Never);
    let isFirst = true;
    const timer = setInterval(() => {
      if (!isFirst) end();
      isFirst = false;
    }, duration);
    return () => clearInterval(timer);
  }, [duration, end, progress]);
  // One dash is as long as the circle, and the offset hides part of it: at progress 0.25, three
  // quarters are hidden.
  const ring = useAnimatedProps(() => ({ strokeDashoffset: length * (1 - progress.value) }));
  return (
    <Svg width={size} height={size} style={{ transform: [{ rotate: '-90deg' }] }}>
      <AnimatedCircle
        cx={size / 2}
        cy={size / 2}
        r={radius}
        fill="none"
        stroke={color}
        strokeWidth={strokeWidth}
        strokeLinecap="round"
        strokeDasharray={length}
        animatedProps={ring}
      />
    </Svg>
  );
}
