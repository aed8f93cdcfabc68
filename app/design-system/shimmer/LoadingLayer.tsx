import { useEffect, useState } from 'react';
import type { ViewStyle } from 'react-native';
import { css, useReducedMotion } from 'react-native-reanimated';
import { ReanimatedView, type ReanimatedViewProps } from '../base/View';

/** What was loaded fades in meanwhile: without the delay the place would look empty in between. */
const FADE = { delay: 100, duration: 300 };

type LoadingLayerProps = ReanimatedViewProps & {
  isLoading: boolean;
  /** How the placeholders go, in milliseconds. */
  fade?: typeof FADE;
};

/** Holds the placeholders of what is loading. Once that is there, they fade away over its upper part. */
export function LoadingLayer({ isLoading, fade = FADE, style, ...props }: LoadingLayerProps) {
  const isStill = useReducedMotion();
  const { delay, duration } = fade;
  const stayMs = isStill ? 0 : delay + duration;
  const [isShown, setShown] = useState(isLoading);
  if (isLoading && !isShown) setShown(true);
  useEffect(() => {
    if (isLoading) return undefined;
    const timer = setTimeout(() => setShown(false), stayMs);
    return () => clearTimeout(timer);
  }, [isLoading, stayMs]);
  if (!isShown) return null;
  const leaving = [styles.leaving, { animationDelay: delay, animationDuration: duration }];
  return <ReanimatedView {...props} style={[style, !isLoading && leaving]} />;
}

// An exit animation would move the whole layer to another place in the page and measure it there.
const styles = css.create({
  leaving: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    pointerEvents: 'none',
    animationName: css.keyframes<ViewStyle>({ from: { opacity: 1 }, to: { opacity: 0 } }),
    animationFillMode: 'forwards',
  },
});
