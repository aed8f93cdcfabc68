import type { BottomTab } from 'app/core/settings/BottomTab';
import { useAppSelector } from 'app/core/store/hooks';
import { useMemo } from 'react';

/** The home tabs that the server hides and the user hasn't switched back on. */
export function useDisabledBottomTabs(): BottomTab[] {
  const hidden = useAppSelector(state => state.app.decodedConfig.disabled_tabs);
  const switchedOn = useAppSelector(state => state.settings.bottomTabToggle);
  return useMemo(() => {
    const switches: Partial<Record<string, boolean>> = switchedOn;
    return (hidden ?? []).filter(tab => !switches[tab]) as BottomTab[];
  }, [hidden, switchedOn]);
}
