import { type SharedValue, useAnimatedReaction, useSharedValue } from 'react-native-reanimated';
import type { ScrollOffset } from './scrollFade';

/** Less is the trembling of a finger. */
const LEAST_WAY = 8;

/** Whether the content was last scrolled down. At its top it never was. */
export function useIsScrolledDown(offset: ScrollOffset): SharedValue<boolean> {
  const isDown = useSharedValue(false);
  const turn = useSharedValue(0);
  useAnimatedReaction(
    () => Math.max(offset.value, 0),
    y => {
      if (y > 0 && Math.abs(y - turn.value) < LEAST_WAY) return;
      isDown.value = y > turn.value;
      turn.value = y;
    },
  );
  return isDown;
}
