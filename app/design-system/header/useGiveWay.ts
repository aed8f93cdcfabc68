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

/** Less is the trembling of a finger. */
const LEAST_WAY = 8;

/**
 * Moves what stands at a page's lower edge, and is that high, out of the way of a reader: it goes when the
 * content is scrolled down, and comes back when it is scrolled up.
 */
export function useGiveWay(offset: ScrollOffset, height: number, spring = SpringPreset.common) {
  const isAway = useSharedValue(false);
  const turn = useSharedValue(0);
  const [isThere, setThere] = useState(true);
  useAnimatedReaction(
    () => Math.max(offset.value, 0),
    y => {
      if (y > 0 && Math.abs(y - turn.value) < LEAST_WAY) return;
      // At its top the content was never scrolled down.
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
  // Focused off the screen, a button would make the browser push the whole page up.
  return { slide, reach: { focusable: isThere } };
}
