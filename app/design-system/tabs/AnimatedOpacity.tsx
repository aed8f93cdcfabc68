/*
 * Fades a view between full opacity and `dimValue` whenever `visible` changes, by a timed
 * animation in its style.
 */
import { useAnimatedStyle, type WithTimingConfig, withTiming } from 'react-native-reanimated';
import { ReanimatedView, type ReanimatedViewProps } from '../base/ReanimatedView';

type AnimatedOpacityProps = ReanimatedViewProps & {
  visible: boolean;
  /** The opacity while not `visible`. */
  dimValue?: number;
  animationConfigs?: WithTimingConfig;
};

/** Fades its content between full and dimmed. */
export function AnimatedOpacity({
  visible,
  dimValue = 0.5,
  animationConfigs = { duration: 300 },
  style,
  ...props
}: AnimatedOpacityProps) {
  const opacity = visible ? 1 : dimValue;
  const fade = useAnimatedStyle(() => ({ opacity: withTiming(opacity, animationConfigs) }));
  // `fade` comes last so that it wins over an `opacity` in the caller's `style`.
  return <ReanimatedView {...props} style={[style, fade]} />;
}
