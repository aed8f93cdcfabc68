import { useId } from 'react';
import type { GestureResponderEvent, NativeTouchEvent, PressableProps } from 'react-native';

const SECOND_TAP_MS = 600;
/** How far apart the two taps of a double tap may be, in points. */
const SAME_PLACE = 20;

/** The last tap that counted. */
let last = { control: '', time: Number.NEGATIVE_INFINITY, pageX: 0, pageY: 0 };

type PressHandler = PressableProps['onPress'];

/**
 * Ignores the second tap of a double tap if it hits another control, which has only just appeared under the finger. The
 * same control can be pressed at any speed. Controls of the same `group` count as one.
 */
export function useAimedPress(onPress: PressHandler, group?: string): PressHandler {
  const id = useId();
  return (
    onPress &&
    (event => {
      if (isAimed(group ?? id, event)) onPress(event);
    })
  );
}

function isAimed(control: string, event?: GestureResponderEvent): boolean {
  const touch: Partial<NativeTouchEvent> = event?.nativeEvent ?? {};
  // Browsers have no `timestamp`.
  const { pageX = 0, pageY = 0, timestamp: time = event?.timeStamp ?? 0 } = touch;
  // Made by a keyboard or a screen reader: on Android, the press has no position, and in browsers it is 0.
  if (pageX === 0 && pageY === 0) return true;
  const isSecondTap =
    control !== last.control &&
    time - last.time < SECOND_TAP_MS &&
    Math.hypot(pageX - last.pageX, pageY - last.pageY) < SAME_PLACE;
  if (!isSecondTap) last = { control, time, pageX, pageY };
  return !isSecondTap;
}
