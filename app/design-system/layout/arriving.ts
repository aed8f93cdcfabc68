import { device } from 'app/platform/device';
import { StyleSheet, type ViewStyle } from 'react-native';

const withoutTouches = { pointerEvents: 'none' };
const styles = StyleSheet.create({
  arriving: {
    animationDuration: '300ms',
    animationKeyframes: { '0%': withoutTouches, '100%': withoutTouches },
  } as ViewStyle,
  list: { pointerEvents: 'auto' },
});

/**
 * Makes new content ignore touches for 300 ms. Phones slide it in, but browsers show it at once: the second tap of a
 * double tap would press whatever is under the finger by then.
 */
export const arriving = device.isIOS || device.isAndroid ? undefined : styles.arriving;

/**
 * For a list inside content with the style `arriving`, which ignores touches at first. This style lets the list scroll
 * at once. Also set `arriving` on the list's own content, so that its rows still ignore taps.
 */
export const scrollsAtOnce = styles.list;
