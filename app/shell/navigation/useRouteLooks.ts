import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { arriving } from 'app/design-system/layout/arriving';
import type { Screen } from './screens';
import { useScreenOptions } from './useScreenOptions';

/** How a route appears. `useRouteLooks` defines what each look means. */
export type RouteLook = 'plain' | 'header' | 'modal' | 'headerModal' | 'fromBelow' | 'dismissible';

/** The style of every screen. In browsers, `arriving` makes a new screen ignore touches for a moment. */
export const arrivingStyle = [{ flex: 1 }, arriving];

export const stackOptions: NativeStackNavigationOptions = { contentStyle: arrivingStyle };

const PLAIN: NativeStackNavigationOptions = { headerShown: false, animation: 'slide_from_right' };

/** Returns a function that converts the look and title of a screen into options of the stack navigator. */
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
