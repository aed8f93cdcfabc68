import { device } from 'app/platform/device';
import { type RefObject, useRef } from 'react';
import type { GestureResponderEvent, HostInstance, NativeTouchEvent } from 'react-native';
import { KEYS } from './KeyButton';

/**
 * Enters keys that are pressed while another finger is still down, as fast typists do with two thumbs. React Native
 * presses one button at a time: it ignores the second key, and often cancels the press of the first one.
 */
export function useKeyRollover(
  pad: RefObject<HostInstance | null>,
  enter: (keys: string[]) => void,
) {
  const last = useRef<NativeTouchEvent>(null);

  const onTouchStart = ({ nativeEvent: event }: GestureResponderEvent) => {
    const previous = last.current;
    last.current = event;
    // If two fingers come down at once, an iPhone sends the same event to both keys.
    const isRepeated =
      event.identifier === previous?.identifier && event.timestamp === previous.timestamp;
    if (event.touches.length === 1 || isRepeated) return;

    const added = event.changedTouches;
    const others = event.touches.filter(
      touch => !added.some(({ identifier }) => identifier === touch.identifier),
    );
    // A finger that came down alone still waits for its key's press, which is ignored from now on.
    const fingers = previous?.touches.length === 1 ? [...others, ...added] : added;
    // By position, because Android reports all fingers to the key under the first one.
    pad.current?.measure((_x, _y, width, height, left, top) =>
      enter(
        fingers.flatMap(({ pageX, pageY }) => {
          const column = Math.floor((3 * (pageX - left)) / width);
          const row = Math.floor((4 * (pageY - top)) / height);
          return KEYS.filter((_, index) => index % 3 === column && Math.floor(index / 3) === row);
        }),
      ),
    );
  };

  const onTouchEnd = ({ nativeEvent: { touches } }: GestureResponderEvent) => {
    if (touches.length === 0) last.current = null;
  };

  return {
    touchHandlers: (device.isIOS || device.isAndroid) && {
      onTouchStart,
      onTouchEnd,
      onTouchCancel: onTouchEnd,
    },
    /**
     * Whether to ignore the keys' own presses, until all fingers are lifted. React Native presses the first key when the
     * last finger is lifted, just before `onTouchEnd`. That would enter the key twice.
     */
    isActive: () => last.current !== null && last.current.touches.length > 1,
  };
}
