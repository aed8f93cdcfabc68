import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { device } from 'app/platform/device';
import { screen } from 'app/platform/screen';
import { useContext, useSyncExternalStore } from 'react';
import { StatusBar } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

const atStart = screen.getSizes();

/** The sizes when the app started. Later changes don't update them. */
export const { width: WINDOW_WIDTH, height: WINDOW_HEIGHT } = atStart.window;
export const { width: SCREEN_WIDTH, height: SCREEN_HEIGHT } = atStart.screen;

/** The width of the window that the designs are drawn for. */
export const DESIGN_BASE_WIDTH = 375;

/** Scales a size from a design to this device. */
export const ratioCalc = (size: number, baseWidth = DESIGN_BASE_WIDTH): number =>
  (WINDOW_WIDTH * size) / baseWidth;

export const useScreenWidth = (): number =>
  useSyncExternalStore(screen.subscribe, () => screen.getSizes().screen.width);

const SPACE_ABOVE_BAR = 12;

export function isAndroidNavBarVisible(): boolean {
  if (!device.isAndroid) return false;
  const sizes = screen.getSizes();
  return sizes.screen.height - sizes.window.height - (StatusBar.currentHeight ?? 0) > 0;
}

/** The space that a sheet leaves free at its bottom, in addition to the safe area. */
export const getBottomsheetBottomPadding = (): number =>
  isAndroidNavBarVisible() ? SPACE_ABOVE_BAR : 0;

/**
 * The height of the part of a list that is hidden while its sheet is open at 60 % of the screen's height. A finger
 * raises the sheet before it scrolls, but a mouse wheel and the keyboard don't. Add this as padding, so that they reach
 * the last row too.
 */
export const HIDDEN_BY_LOW_SHEET = device.isIOS || device.isAndroid ? 0 : 0.4 * SCREEN_HEIGHT;

/** The space left free where there is no navigation bar. */
const WITHOUT_BAR = 16;
const USUAL_BAR = 36;

/**
 * The space to leave free at the bottom: Android's navigation bar, or 16 points without one. 0 on iPhones with a home
 * indicator.
 */
export function useSoftBarHeight(): number {
  const { top, bottom } = useSafeAreaInsets();
  if (!device.isAndroid) return bottom === 0 ? WITHOUT_BAR : 0;
  const sizes = screen.getSizes();
  const rest = sizes.screen.height - sizes.window.height - (top + bottom);
  return rest > WITHOUT_BAR ? Math.max(rest, USUAL_BAR) : WITHOUT_BAR;
}

/** The height of the bottom tab bar under this screen, 0 where there is none. */
export const useSafeBottomTabBarHeight = () => useContext(BottomTabBarHeightContext) ?? 0;

/** The height between the status bar and the bars at the bottom. */
export function useWindowContentHeight(): number {
  const { top } = useSafeAreaInsets();
  const tabBar = useSafeBottomTabBarHeight();
  const softBar = useSoftBarHeight();
  const sizes = screen.getSizes();
  const height = device.isAndroid
    ? sizes.screen.height - (softBar > WITHOUT_BAR ? softBar : 0)
    : sizes.window.height;
  return Math.floor(height - top - tabBar);
}
