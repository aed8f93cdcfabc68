import { device } from 'app/platform/device';
import { screen } from 'app/platform/screen';
import type { KeyboardEvent } from 'react-native';

/**
 * How much of the screen's lower end a keyboard covers. Android's own height leaves out the bar of soft keys,
 * which the keyboard lies over too.
 */
export const getCoveredHeight = ({ endCoordinates: { height, screenY } }: KeyboardEvent): number =>
  device.isAndroid ? screen.getSizes().screen.height - screenY : height;
