import { ReanimatedView, type ReanimatedViewProps } from 'app/design-system/base/View';
import type { ScrollOffset } from 'app/design-system/header/scrollFade';
import { SpringPreset } from 'app/design-system/motion/springs';
import {
  FadeInDown,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';

type AdaptiveFooterProps = Omit<ReanimatedViewProps, 'height'> & {
  height?: number;
  contentOffset: ScrollOffset;
};

const ENTERING = FadeInDown.delay(600).springify().mass(0.4).damping(20).stiffness(150);

/** Lies over the end of scrolling content, gives way to who reads on, and returns on the way back. */
export function AdaptiveFooter({
  height = 68,
  contentOffset,
  style,
  ...props
}: AdaptiveFooterProps) {
  const isAway = useSharedValue(false);
  useAnimatedReaction(
    // Pulled down beyond its start, a list comes back by itself.
    () => Math.max(contentOffset.value, 0),
    (offset, last) => {
      if (last !== null && offset !== last) isAway.value = offset > last;
    },
  );
  const slide = useAnimatedStyle(() => ({
    transform: [{ translateY: withSpring(isAway.value ? height : 0, SpringPreset.common) }],
  }));
  return (
    <ReanimatedView
      entering={ENTERING}
      position="absolute"
      left={0}
      right={0}
      bottom={0}
      height={height}
    >
      <ReanimatedView
        flex={1}
        onFocus={() => {
          isAway.value = false;
        }}
        {...props}
        style={[style, slide]}
      />
    </ReanimatedView>
  );
}
