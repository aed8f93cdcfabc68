import { device } from 'app/platform/device';
import { screen } from 'app/platform/screen';
import { StatusBar } from 'react-native';

const SPACE_ABOVE_BAR = 12;

/** Whether Android shows its bar of soft keys now. */
export function isAndroidNavBarVisible(): boolean {
  if (!device.isAndroid) return false;
  const sizes = screen.getSizes();
  return sizes.screen.height - sizes.window.height - (StatusBar.currentHeight ?? 0) > 0;
}

/** What a sheet leaves free at its bottom, besides the safe area. */
export const getBottomsheetBottomPadding = (): number =>
  isAndroidNavBarVisible() ? SPACE_ABOVE_BAR : 0;
