import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { RouteLook } from './mainRoutes';
import { useScreenOptions } from './useScreenOptions';

const PLAIN: NativeStackNavigationOptions = { headerShown: false, animation: 'slide_from_right' };

/** The stack's options for a look, with a title for those that have a header. */
export function useRouteLooks() {
  const toHeader = useScreenOptions();
  return (look: RouteLook, title = '') =>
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
