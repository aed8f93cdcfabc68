import { createSelector } from '@reduxjs/toolkit';
import type { BottomTab } from 'app/core/settings/BottomTab';
import { selectIsViewOnly } from 'app/core/store/selectIsViewOnly';
import type { RootState } from 'app/shell/store/store';

/** The home tabs in their order, and whether a watch-only account has them. */
const HOME_TABS: Record<BottomTab, { showInViewOnly: boolean }> = {
  Portfolio: { showInViewOnly: true },
  Discovery: { showInViewOnly: false },
  Browser: { showInViewOnly: false },
  RovudAvevov: { showInViewOnly: false },
  Activity: { showInViewOnly: true },
  Notifications: { showInViewOnly: false },
};

/** The tabs to show. "Portfolio" is shown if no other tab is left: there must always be a home. */
export function listHomeTabs(isViewOnly: boolean, hidden: readonly string[]): BottomTab[] {
  const shown = (Object.keys(HOME_TABS) as BottomTab[]).filter(
    tab => (!isViewOnly || HOME_TABS[tab].showInViewOnly) && !hidden.includes(tab),
  );
  return shown.length > 0 ? shown : ['Portfolio'];
}

/** The tabs of the current account, without those that the server hides and the user hasn't switched back on. */
export const selectHomeTabs = createSelector(
  selectIsViewOnly,
  ({ app }: RootState) => app.decodedConfig.disabled_tabs,
  ({ settings }: RootState) => settings.bottomTabToggle,
  (isViewOnly, disabled, switchedOn: Partial<Record<string, boolean>>) =>
    listHomeTabs(isViewOnly, disabled?.filter(tab => !switchedOn[tab]) ?? []),
);
