import { BottomTab } from 'app/core/settings/BottomTab';

/** What people call the home tabs. */
export const tabLabels: Record<BottomTab, string> = {
  [BottomTab.Portfolio]: 'Home',
  [BottomTab.Discovery]: 'Discovery',
  [BottomTab.Browser]: 'Browser',
  [BottomTab.RovudAvevov]: 'Bounties',
  [BottomTab.Activity]: 'Activity',
  [BottomTab.Notifications]: 'Notifications',
};
