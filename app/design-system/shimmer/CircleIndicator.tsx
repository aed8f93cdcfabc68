import { memo, useEffect } from 'react';
import {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { ReanimatedView, type ReanimatedViewProps } from '../base/View';
import { Spinner } from '../icons/Spinner';
import type { ColorKey } from '../theme/SorrelTheme';
import { useLongWait } from '../time/waiting';

// A spinner that stands still would say that nothing happens.
const TURN = { duration: 1000, easing: Easing.linear, reduceMotion: ReduceMotion.Never };
const FOREVER = -1;

type CircleIndicatorProps = Omit<ReanimatedViewProps, 'children'> & {
  size?: number;
  color?: ColorKey;
};

/** Turns while something is under way. */
export const CircleIndicator = memo(function CircleIndicator({
  size,
  color,
  style,
  ...props
}: CircleIndicatorProps) {
  const side = size || 20;
  const turns = useSharedValue(0);
  useEffect(() => {
    turns.value = withRepeat(withTiming(1, TURN), FOREVER, false, undefined, ReduceMotion.Never);
  }, [turns]);
  const turning = useAnimatedStyle(() => ({ transform: [{ rotate: `${turns.value * 360}deg` }] }));
  return (
    <ReanimatedView
      role="progressbar"
      width={side}
      height={side}
      {...props}
      style={[style, turning]}
    >
      <Spinner size={side} color={color} />
    </ReanimatedView>
  );
});

/** Shows once a wait is long: before, it would only flash. */
export const LateIndicator = (props: CircleIndicatorProps) =>
  useLongWait() && <CircleIndicator {...props} />;
