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

/** A footer above scrolling content. It slides away when the user scrolls down, and returns when they scroll up. */
export function AdaptiveFooter({
  height = 68,
  contentOffset,
  style,
  ...props
}: AdaptiveFooterProps) {
  const isAway = useSharedValue(false);
  useAnimatedReaction(
    // A list that was pulled down beyond its start springs back by itself. That must not hide the footer.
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
