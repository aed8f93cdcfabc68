import { device } from 'app/platform/device';
import type { KeyDownEvent } from 'react-native';

/**
 * Lets the space bar press what is a switch, a checkbox or a tab. In a browser our pressables
 * heed it on buttons only; phones do it by themselves.
 */
export function pressBySpace(press: () => void) {
  if (device.isIOS || device.isAndroid) return undefined;
  return {
    // A touchable has a handler of its own for what comes up from within.
    onKeyDownCapture(event: KeyDownEvent) {
      if (event.nativeEvent.key !== ' ') return;
      event.preventDefault();
      press();
    },
  };
}
