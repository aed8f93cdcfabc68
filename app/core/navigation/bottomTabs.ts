import { device } from 'app/platform/device';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

export const BOTTOM_TAB_BUTTON_HEIGHT = 42;

/** The room under the buttons. Where a phone has a notch, its bottom inset is enough. */
const BOTTOM_BAR_LOWER_GAP = device.hasNotch ? 0 : 16;

/** The bar lies over the tab screens: what they show last has to stay clear of it. */
export const useBottomTabHeight = (): number =>
  useSafeAreaInsets().bottom + BOTTOM_TAB_BUTTON_HEIGHT + BOTTOM_BAR_LOWER_GAP;
