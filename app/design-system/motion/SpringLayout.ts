import { device } from 'app/platform/device';
import { LinearTransition } from 'react-native-reanimated';

/**
 * Moves and resizes a view when its place in the layout changes. Browsers would stretch the texts in it:
 * there the view changes at once.
 */
export const SpringLayout =
  device.isIOS || device.isAndroid
    ? LinearTransition.springify().mass(0.4).damping(15).stiffness(200)
    : undefined;
