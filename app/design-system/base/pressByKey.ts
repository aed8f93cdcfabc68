import { device } from 'app/platform/device';
import type { KeyDownEvent } from 'react-native';

/** In browsers only: phones do it by themselves. */
const pressBy = (key: string) => (press: () => void) => {
  if (device.isIOS || device.isAndroid) return undefined;
  return {
    // A touchable has a handler of its own for what comes up from within.
    onKeyDownCapture(event: KeyDownEvent) {
      if (event.nativeEvent.key !== key) return;
      event.preventDefault();
      press();
    },
  };
};

/**
 * Lets the space bar press what is a switch, a checkbox or a tab. In a browser our pressables
 * heed it on buttons only.
 */
export const pressBySpace = pressBy(' ');
/** Lets Return follow a link within a text, which heeds no key in a browser. */
export const pressByReturn = pressBy('Enter');
