import { device } from 'app/platform/device';
import type { KeyDownEvent } from 'react-native';

/** For browsers only: phones press the focused element by key themselves. */
const pressBy = (key: string) => (press: () => void) => {
  if (device.isIOS || device.isAndroid) return undefined;
  return {
    // In the capture phase, since touchables replace `onKeyDown` by their own.
    onKeyDownCapture(event: KeyDownEvent) {
      if (event.nativeEvent.key !== key) return;
      event.preventDefault();
      press();
    },
  };
};

/**
 * Lets the space bar press a switch, a checkbox or a tab. In browsers, our pressables react to it only if they are
 * buttons.
 */
export const pressBySpace = pressBy(' ');
/** Lets Return open a link within a text. In browsers, such a link ignores all keys. */
export const pressByReturn = pressBy('Enter');
