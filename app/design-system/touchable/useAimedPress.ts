import { useId } from 'react';
import type { GestureResponderEvent, NativeTouchEvent, PressableProps } from 'react-native';

const SECOND_TAP_MS = 600;
/** How far apart the two taps of a double tap may be, in points. */
const SAME_PLACE = 20;

/** The last tap that counted. */
let last = { control: '', time: Number.NEGATIVE_INFINITY, x: 0, y: 0 };

type Touch = Partial<NativeTouchEvent & { screenX: number; screenY: number }>;

type PressHandler = PressableProps['onPress'];

/**
 * Ignores the second tap of a double tap if it hits another control, which has only just appeared under the finger. The
 * same control can be pressed at any speed. Controls of the same `group` count as one.
 *
 * If a double tap must not undo a button's own press, as with "Edit" and "Done", give the button another `group` in each
 * state.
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
  const touch: Touch = event?.nativeEvent ?? {};
  // Browsers have no `timestamp`.
  const { pageX = 0, pageY = 0, timestamp: time = event?.timeStamp ?? 0 } = touch;
  // Made by a keyboard or a screen reader: on Android, the press has no position, and in browsers it is 0.
  if (pageX === 0 && pageY === 0) return true;
  // On an iPhone, `pageY` counts from the top of the card in a modal screen, but from the top of the display in a sheet
  // above it. Android phones have no `screenX`.
  const { screenX: x = pageX, screenY: y = pageY } = touch;
  const isSecondTap =
    control !== last.control &&
    time - last.time < SECOND_TAP_MS &&
    Math.hypot(x - last.x, y - last.y) < SAME_PLACE;
  if (isSecondTap) return false;
  last = { control, time, x, y };
  return true;
}
