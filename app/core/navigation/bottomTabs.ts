import type { BottomTab } from 'app/core/settings/BottomTab';
import { useAppSelector } from 'app/core/store/hooks';
import { device } from 'app/platform/device';
import { useMemo } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

export const BOTTOM_TAB_BUTTON_HEIGHT = 42;

/** The room under the buttons. Where a phone has a notch, its bottom inset is enough. */
const BOTTOM_BAR_LOWER_GAP = device.hasNotch ? 0 : 16;

/** The bar lies over the tab screens: what they show last has to stay clear of it. */
export const useBottomTabHeight = (): number =>
  useSafeAreaInsets().bottom + BOTTOM_TAB_BUTTON_HEIGHT + BOTTOM_BAR_LOWER_GAP;

/** The home tabs that the server hides and the user hasn't switched back on. */
export function useDisabledBottomTabs(): BottomTab[] {
  const hidden = useAppSelector(state => state.app.decodedConfig.disabled_tabs);
  const switchedOn = useAppSelector(state => state.settings.bottomTabToggle);
  return useMemo(() => {
    const switches: Partial<Record<string, boolean>> = switchedOn;
    return (hidden ?? []).filter(tab => !switches[tab]) as BottomTab[];
  }, [hidden, switchedOn]);
}
