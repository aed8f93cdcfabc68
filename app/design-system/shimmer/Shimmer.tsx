import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  FadeIn,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useLayoutRectangle } from '../base/hooks';
import { ReanimatedView, type ReanimatedViewProps } from '../base/View';
import { useSorrel } from '../theme/useSorrel';

const SWEEP = { duration: 2000, easing: Easing.inOut(Easing.ease) };
const FOREVER = -1;

export type ShimmerProps = Omit<ReanimatedViewProps, 'children'> & {
  /** The size of the placeholder; without it, it fills its place. */
  initialLayout?: { width: number; height: number };
  /** A drawing, such as an icon, that takes the place of the box. */
  children?: ReactNode;
};

/** Stands where something is being loaded, with a light that sweeps over it and back. */
export function Shimmer({ initialLayout, children, style, ...props }: ShimmerProps) {
  const { colors } = useSorrel();
  const [measured, onLayout] = useLayoutRectangle({ enabled: !initialLayout });
  const { width } = initialLayout ?? measured;

  const progress = useSharedValue(0);
  useEffect(() => {
    progress.value = withRepeat(withTiming(1, SWEEP), FOREVER, true);
  }, [progress]);
  const sweep = useAnimatedStyle(() => ({
    transform: [{ translateX: interpolate(progress.value, [0, 1], [-width, width]) }],
  }));
  const glow = useAnimatedStyle(() => ({
    opacity: interpolate(progress.value, [0, 0.5, 1], [0.5, 1, 0.5]),
  }));

  const size = initialLayout ?? { flex: 1 };
  if (children) {
    return (
      <ReanimatedView entering={FadeIn} {...props} style={[size, style]} aria-hidden>
        <Animated.View style={glow}>{children}</Animated.View>
      </ReanimatedView>
    );
  }
  const light = colors['opacity-white-10%'];
  return (
    <ReanimatedView
      entering={FadeIn}
      overflow="hidden"
      backgroundColor="surface-secondary-default"
      borderRadius="input"
      testID="shimmerInner"
      onLayout={onLayout}
      {...props}
      style={[size, style]}
      aria-hidden
    >
      <Animated.View style={[StyleSheet.absoluteFill, sweep]}>
        <LinearGradient
          colors={[UNLIT, light, light, light, UNLIT]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
    </ReanimatedView>
  );
}

const UNLIT = 'rgba(255, 255, 255, 0)';

/** Shows a placeholder until its content is there. A content of false or 0 is one. */
export function ShimmerContainer({
  children,
  ...props
}: Omit<ShimmerProps, 'children'> & { children?: ReactNode }) {
  const isMissing = children === undefined || children === null || children === '';
  return isMissing ? <Shimmer {...props} /> : children;
}
