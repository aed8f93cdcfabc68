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
 * For what has just come. Phones slide it in, while a browser has it at once: the second tap of two would
 * press what is under the finger by then.
 */
export const arriving = device.isIOS || device.isAndroid ? undefined : styles.arriving;

/** For a list on such a screen, whose content is `arriving`, too: a finger may scroll it from the first moment. */
export const scrollsAtOnce = styles.list;
