import { device } from 'app/platform/device';
import { screen } from 'app/platform/screen';
import type { KeyboardEvent } from 'react-native';

/**
 * The height of the screen that a keyboard covers. The height that Android reports leaves out the navigation bar, which
 * the keyboard covers too.
 */
export const getCoveredHeight = ({ endCoordinates: { height, screenY } }: KeyboardEvent): number =>
  device.isAndroid ? screen.getSizes().screen.height - screenY : height;
