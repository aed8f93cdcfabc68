import { useNavigationState, useRoute } from '@react-navigation/native';
import { CardInsets } from 'app/design-system/screen/CardInsets';
import { device } from 'app/platform/device';
import type { ReactNode } from 'react';
import { type Screen, screens } from './screens';

const routes: Partial<Record<string, Screen>> = screens;

/** Sets the safe area for the screen of this route, or for its header. */
export function ScreenInsets({ children }: { children: ReactNode }) {
  const { key } = useRoute();
  // iOS shows modal screens, and all screens above them, as cards.
  const isCard = useNavigationState(state => {
    const place = state.routes.findIndex(route => route.key === key);
    // The first screen fills the window, whatever its look.
    if (!device.isIOS || place < 1) return false;
    const looks = state.routes.slice(0, place + 1).map(({ name }) => routes[name]?.look);
    return looks.includes('modal') || looks.includes('headerModal');
  });
  return <CardInsets isCard={isCard}>{children}</CardInsets>;
}
