import { device } from 'app/platform/device';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

export const BOTTOM_TAB_BUTTON_HEIGHT = 42;

/** The space below the tabs' buttons. On a phone with a notch, the bottom inset is enough. */
const BOTTOM_BAR_LOWER_GAP = device.hasNotch ? 0 : 16;

/** The height of the tab bar. It covers the lower part of the tab screens, so their content has to end above it. */
export const useBottomTabHeight = (): number =>
  useSafeAreaInsets().bottom + BOTTOM_TAB_BUTTON_HEIGHT + BOTTOM_BAR_LOWER_GAP;
