import { device } from 'app/platform/device';
import { LinearTransition } from 'react-native-reanimated';

/**
 * Animates a view's position and size when the layout changes. Browsers would stretch the texts in the view, so there
 * it changes at once.
 */
export const SpringLayout =
  device.isIOS || device.isAndroid
    ? LinearTransition.springify().mass(0.4).damping(15).stiffness(200)
    : undefined;
