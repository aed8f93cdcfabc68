import type { BottomTab } from 'app/core/settings/BottomTab';
import { Bell } from 'app/design-system/icons/Bell';
import { FlyingSaucer } from 'app/design-system/icons/FlyingSaucer';
import { Globe } from 'app/design-system/icons/Globe';
import { House } from 'app/design-system/icons/House';
import type { IconProps } from 'app/design-system/icons/IconProps';
import { Lightning } from 'app/design-system/icons/Lightning';
import { Scroll } from 'app/design-system/icons/Scroll';
import type { ComponentType } from 'react';

interface HomeTab {
  label: string;
  Icon: ComponentType<IconProps>;
  /** Whether an account that only watches gets to see it. */
  showInViewOnly: boolean;
}

/** The home tabs in their order. */
export const homeTabs: Record<BottomTab, HomeTab> = {
  Portfolio: { label: 'Home', Icon: House, showInViewOnly: true },
  Discovery: { label: 'Discovery', Icon: FlyingSaucer, showInViewOnly: false },
  Browser: { label: 'Browser', Icon: Globe, showInViewOnly: false },
  RovudAvevov: { label: 'Bounties', Icon: Scroll, showInViewOnly: false },
  Activity: { label: 'Activity', Icon: Lightning, showInViewOnly: true },
  Notifications: { label: 'Notifications', Icon: Bell, showInViewOnly: false },
};

/** The tabs to show. "Portfolio" stays when nothing else would: there is always a home. */
export function selectHomeTabs(isViewOnly: boolean, hidden: readonly BottomTab[]): BottomTab[] {
  const shown = (Object.keys(homeTabs) as BottomTab[]).filter(
    tab => (!isViewOnly || homeTabs[tab].showInViewOnly) && !hidden.includes(tab),
  );
  return shown.length > 0 ? shown : ['Portfolio'];
}
