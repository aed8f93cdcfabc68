import type { ReactNode } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import Animated, { css, FadeIn, useReducedMotion } from 'react-native-reanimated';
import { ReanimatedView, type ReanimatedViewProps } from '../base/View';
import { useSorrel } from '../theme/useSorrel';

type ShimmerProps = Omit<ReanimatedViewProps, 'children'> & {
  /** The size of the placeholder; without it, it fills its place. */
  initialLayout?: { width: number; height: number };
  /** A drawing, such as an icon, that takes the place of the box. */
  children?: ReactNode;
};

/** Stands where something is being loaded, with a light that sweeps over it and back. */
export function Shimmer({ initialLayout, children, style, ...props }: ShimmerProps) {
  const isStill = useReducedMotion();
  const size = initialLayout ?? { flex: 1 };
  if (children) {
    return (
      <ReanimatedView entering={FadeIn} {...props} style={[size, style]} aria-hidden>
        <Animated.View style={isStill ? styles.dim : styles.glow}>{children}</Animated.View>
      </ReanimatedView>
    );
  }
  return (
    <ReanimatedView
      entering={FadeIn}
      overflow="hidden"
      backgroundColor="surface-secondary-default"
      borderRadius="input"
      testID="shimmerInner"
      {...props}
      style={[size, style]}
      aria-hidden
    >
      <SweepingLight />
    </ReanimatedView>
  );
}

/** What a placeholder is made of that has its own box. The box cuts off what lies beside it. */
export function SweepingLight() {
  const { colors } = useSorrel();
  if (useReducedMotion()) return null;
  const light = colors['opacity-white-10%'];
  const gradient = `linear-gradient(to right, ${[UNLIT, light, light, light, UNLIT].join()})`;
  return <Animated.View style={[styles.sweep, { backgroundImage: gradient }]} />;
}

const UNLIT = 'rgba(255, 255, 255, 0)';

// A screen shows dozens of them: they move without being measured, and no script runs for a frame.
const FOREVER = {
  animationIterationCount: 'infinite',
  animationDirection: 'alternate',
  animationTimingFunction: 'ease-in-out',
} as const;

const styles = css.create({
  sweep: {
    ...StyleSheet.absoluteFill,
    ...FOREVER,
    animationName: css.keyframes<ViewStyle>({
      from: { transform: [{ translateX: '-100%' }] },
      to: { transform: [{ translateX: '100%' }] },
    }),
    animationDuration: 2000,
  },
  glow: {
    ...FOREVER,
    animationName: css.keyframes<ViewStyle>({ from: { opacity: 0.5 }, to: { opacity: 1 } }),
    animationDuration: 1000,
  },
  dim: { opacity: 0.5 },
});

/** Shows a placeholder until its content is there. A content of false or 0 is one. */
export function ShimmerContainer({
  children,
  ...props
}: Omit<ShimmerProps, 'children'> & { children?: ReactNode }) {
  const isMissing = children === undefined || children === null || children === '';
  return isMissing ? <Shimmer {...props} /> : children;
}
