import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import { ReanimatedView, type ReanimatedViewProps } from '../base/View';

/**
 * In milliseconds. The loaded content fades in meanwhile: without the delay, there would be a moment with nothing to
 * see.
 */
const FADE = { delay: 100, duration: 300 };

type LoadingLayerProps = ReanimatedViewProps & {
  isLoading: boolean;
  /** How the placeholders fade out, in milliseconds. */
  fade?: typeof FADE;
};

/**
 * Holds the placeholders of content that is loading. Once the content has loaded, they fade out over its upper part.
 */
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
  const fading = {
    opacity: isLoading ? 1 : 0,
    transitionProperty: 'opacity',
    transitionDelay: delay,
    transitionDuration: duration,
  } as const;
  return <ReanimatedView {...props} style={[style, fading, !isLoading && styles.leaving]} />;
}

// The layer fades by a transition, since both other ways fail. An exit animation would move the whole layer to another
// place in the page and measure it there. After a keyframe animation, browsers show the layer once more, unfaded, when
// it is removed.
const styles = StyleSheet.create({
  leaving: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none' },
});
