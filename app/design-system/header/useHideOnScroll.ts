import { useState } from 'react';
import {
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { SpringPreset } from '../motion/springs';
import type { ScrollOffset } from './scrollFade';

/** The shortest scroll that counts, in points. Less may be a trembling finger. */
const LEAST_WAY = 8;

/**
 * Slides a bar at a page's lower edge out of sight while the content is scrolled down, and back when it is scrolled up.
 * `height` is the bar's height.
 */
export function useHideOnScroll(
  offset: ScrollOffset,
  height: number,
  spring = SpringPreset.common,
) {
  const isAway = useSharedValue(false);
  const turn = useSharedValue(0);
  const [isThere, setThere] = useState(true);
  useAnimatedReaction(
    () => Math.max(offset.value, 0),
    y => {
      if (y > 0 && Math.abs(y - turn.value) < LEAST_WAY) return;
      // False at the top of the content, so that the bar returns there.
      const isDown = y > turn.value;
      turn.value = y;
      if (isDown === isAway.value) return;
      isAway.value = isDown;
      scheduleOnRN(setThere, !isDown);
    },
  );
  const slide = useAnimatedStyle(() => ({
    transform: [{ translateY: withSpring(isAway.value ? height : 0, spring) }],
  }));
  // `reach` keeps the keyboard's focus off buttons that have slid away. Otherwise the browser would push the whole page
  // up to show them.
  return { slide, reach: { focusable: isThere } };
}
