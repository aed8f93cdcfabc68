import type { ReactNode } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import Animated, { css, FadeIn, useReducedMotion } from 'react-native-reanimated';
import { ReanimatedView, type ReanimatedViewProps } from '../base/View';
import { useSorrel } from '../theme/useSorrel';

type ShimmerProps = Omit<ReanimatedViewProps, 'children'> & {
  /** The size of the placeholder. By default it fills its parent. */
  initialLayout?: { width: number; height: number };
  /** A drawing, such as an icon, that replaces the box. */
  children?: ReactNode;
};

/** A placeholder for something that is loading, with a light that sweeps over it and back. */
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

/** The moving light of a placeholder. For a placeholder with a box of its own, which must have `overflow="hidden"`. */
export function SweepingLight() {
  const { colors } = useSorrel();
  if (useReducedMotion()) return null;
  const light = colors['opacity-white-10%'];
  const gradient = `linear-gradient(to right, ${[UNLIT, light, light, light, UNLIT].join()})`;
  return <Animated.View style={[styles.sweep, { backgroundImage: gradient }]} />;
}

const UNLIT = 'rgba(255, 255, 255, 0)';

// A screen shows dozens of placeholders. So they are animated by CSS, which needs no measuring and no script for each
// frame.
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

/** Shows a placeholder until its content is there. `false` and 0 count as content. */
export function ShimmerContainer({
  children,
  ...props
}: Omit<ShimmerProps, 'children'> & { children?: ReactNode }) {
  const isMissing = children === undefined || children === null || children === '';
  return isMissing ? <Shimmer {...props} /> : children;
}
