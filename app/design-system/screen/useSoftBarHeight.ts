import { device } from 'app/platform/device';
import { screen } from 'app/platform/screen';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

const LEAST = 16;
const USUAL_BAR = 36;

/** What to leave free for Android's bar of soft keys, or for the edge of phones without one. */
export function useSoftBarHeight(): number {
  const { top, bottom } = useSafeAreaInsets();
  if (!device.isAndroid) return bottom === 0 ? LEAST : 0;
  const sizes = screen.getSizes();
  const rest = sizes.screen.height - sizes.window.height - (top + bottom);
  return rest > LEAST ? Math.max(rest, USUAL_BAR) : LEAST;
}
