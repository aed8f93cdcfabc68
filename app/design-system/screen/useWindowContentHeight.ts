/*
 * Works out how high a screen's content can be, by taking the bars off the full height.
 */
import { device } from 'app/platform/device';
import { screen } from 'app/platform/screen';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSafeBottomTabBarHeight } from './useSafeBottomTabBarHeight';
import { useSoftBarHeight } from './useSoftBarHeight';

const WITHOUT_BAR = 16;

/** The height between the status bar and whatever bars there are at the bottom. */
export function useWindowContentHeight(): number {
  const { top } = useSafeAreaInsets();
  const tabBar = useSafeBottomTabBarHeight();
  const softBar = useSoftBarHeight();
  const sizes = screen.getSizes();
  // `useSoftBarHeight` returns exactly 16 on Android when it finds no bar, so 16 takes nothing
  // off, while 36 does.
  const height = device.isAndroid
    ? sizes.screen.height - (softBar > WITHOUT_BAR ? softBar : 0)
    : sizes.window.height;
  return Math.floor(height - top - tabBar);
}
