import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { device } from 'app/platform/device';
import { StyleSheet, type ViewStyle } from 'react-native';
import type { Screen } from './screens';
import { useScreenOptions } from './useScreenOptions';

/** How a route appears: what each look means stands below. */
export type RouteLook = 'plain' | 'header' | 'modal' | 'headerModal' | 'fromBelow' | 'dismissible';

const withoutTouches = { pointerEvents: 'none' };
const styles = StyleSheet.create({
  arriving: {
    flex: 1,
    animationDuration: '300ms',
    animationKeyframes: { '0%': withoutTouches, '100%': withoutTouches },
  } as ViewStyle,
});

/**
 * For every screen. Phones slide it in, while a browser has it at once: the second tap of two would press
 * what has just come under the finger.
 */
export const arrivingStyle = device.isIOS || device.isAndroid ? { flex: 1 } : styles.arriving;

export const stackOptions: NativeStackNavigationOptions = { contentStyle: arrivingStyle };

const PLAIN: NativeStackNavigationOptions = { headerShown: false, animation: 'slide_from_right' };

/** The stack's options for a screen. */
export function useRouteLooks() {
  const toHeader = useScreenOptions();
  return ({ look = 'plain', title = '' }: Pick<Screen, 'look' | 'title'>) =>
    (screen: Parameters<typeof toHeader>[0]): NativeStackNavigationOptions => {
      switch (look) {
        case 'plain':
          return PLAIN;
        case 'header':
          return { ...PLAIN, ...toHeader(screen), title };
        case 'headerModal':
          return { ...toHeader(screen), title, presentation: 'modal' };
        case 'modal':
          return { headerShown: false, presentation: 'modal' };
        case 'fromBelow':
          return {
            headerShown: false,
            animation: 'slide_from_bottom',
            gestureEnabled: true,
            gestureDirection: 'vertical',
          };
        case 'dismissible':
          return { ...PLAIN, gestureEnabled: true, gestureDirection: 'vertical' };
      }
    };
}
