import { BottomTab } from 'app/core/settings/BottomTab';

/** The home tabs in their order, with those that an account which only watches gets to see. */
const HOME_TABS = [
  { name: BottomTab.Portfolio, showInViewOnly: true },
  { name: BottomTab.Discovery, showInViewOnly: false },
  { name: BottomTab.Browser, showInViewOnly: false },
  { name: BottomTab.RovudAvevov, showInViewOnly: false },
  { name: BottomTab.Activity, showInViewOnly: true },
  { name: BottomTab.Notifications, showInViewOnly: false },
];

/** The tabs to show. "Portfolio" stays when nothing else would: there is always a home. */
export function selectHomeTabs(isViewOnly: boolean, hidden: readonly BottomTab[]): BottomTab[] {
  const shown = HOME_TABS.filter(
    ({ name, showInViewOnly }) => (!isViewOnly || showInViewOnly) && !hidden.includes(name),
  ).map(({ name }) => name);
  return shown.length > 0 ? shown : [BottomTab.Portfolio];
}
