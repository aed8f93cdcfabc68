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

// Turns even if the user prefers reduced motion: a still spinner would look as if nothing happened.
const TURN = { duration: 1000, easing: Easing.linear, reduceMotion: ReduceMotion.Never };
const FOREVER = -1;

type CircleIndicatorProps = Omit<ReanimatedViewProps, 'children'> & {
  size?: number;
  color?: ColorKey;
};

/** A spinner for something that is in progress. */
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

/** Appears once a wait is long. In a short wait, the spinner would only flash. */
export const LateIndicator = (props: CircleIndicatorProps) =>
  useLongWait() && <CircleIndicator {...props} />;
