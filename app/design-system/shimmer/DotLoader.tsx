import { useEffect } from 'react';
import {
  Easing,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { ReanimatedView, View } from '../base/View';
import type { ColorKey } from '../theme/SorrelTheme';

const CYCLE_MS = 1500;
const STEP_MS = 100;
const GROWTH_MS = 300;
const GROWTH = 0.3;
const DOTS = [0, 1, 2, 3, 4];

interface DotLoaderProps {
  color?: ColorKey;
  /** The diameter of one dot. */
  size?: number;
  rightToLeft?: boolean;
}

/** Five dots with a wave running through them, for something that is in progress. */
export function DotLoader({
  color = 'icon-highlight',
  size = 10,
  rightToLeft = false,
}: DotLoaderProps) {
  // One clock for all dots: the elapsed part of the cycle, from 0 to 1.
  const time = useSharedValue(0);
  useEffect(() => {
    const cycle = { duration: CYCLE_MS, easing: Easing.linear, reduceMotion: ReduceMotion.Never };
    time.value = withRepeat(withTiming(1, cycle), -1, false, undefined, ReduceMotion.Never);
  }, [time]);
  return (
    <View role="progressbar" flexDirection={rightToLeft ? 'row-reverse' : 'row'} gap="4">
      {DOTS.map(index => (
        <Dot key={index} index={index} time={time} size={size} color={color} />
      ))}
    </View>
  );
}

interface DotProps {
  index: number;
  time: SharedValue<number>;
  size: number;
  color: ColorKey;
}

function Dot({ index, time, size, color }: DotProps) {
  const wave = useAnimatedStyle(() => {
    const since = time.value * CYCLE_MS - index * STEP_MS;
    const growth = Math.max(1 - Math.abs(since / GROWTH_MS - 1), 0);
    const scaleY = 1 + GROWTH * growth;
    // A dot becomes narrower as it becomes higher.
    return { transform: [{ scaleX: 1 / Math.sqrt(scaleY) }, { scaleY }] };
  });
  return (
    <ReanimatedView
      width={size}
      height={size}
      borderRadius="circle"
      backgroundColor={color}
      style={wave}
    />
  );
}
