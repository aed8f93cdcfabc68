import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { useContext } from 'react';

/** The height of the bottom tab bar under this screen, 0 where there is none. */
export const useSafeBottomTabBarHeight = () => useContext(BottomTabBarHeightContext) ?? 0;
