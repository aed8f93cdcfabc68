import { createAction } from '@reduxjs/toolkit';
import { selectHomeTabs } from 'app/core/navigation/homeTabs';
import { store } from 'app/core/store/access';
import { selectIsViewOnly } from 'app/core/store/selectIsViewOnly';
import appLabels from 'app/design-system/labels/appLabels';
import { isValidHttpUrl } from 'app/platform/webView/isValidHttpUrl';

export interface LittleBrowserRequest {
  initialUri: string;
  /** Whether the user can minimise it to its top bar. */
  minimizeable?: boolean;
  /** Whether the page may send requests to the wallet. */
  sessionRequired?: boolean;
}

export const setLittleBrowser = createAction<LittleBrowserRequest | null>(
  'browser/setLittleBrowser',
);

/** A browser without tabs, which shows one page over any screen. */
export const LittleBrowser = {
  /** Replaces the page that is already open, if any. */
  open(initialUri: string, options: Omit<LittleBrowserRequest, 'initialUri'> = {}): void {
    if (isValidHttpUrl(initialUri)) store.dispatch(setLittleBrowser({ ...options, initialUri }));
    else {
      Toast.arise({ content: appLabels.browser.invalidUrl, intent: 'warning' });
      LittleBrowser.close();
    }
  },
  close: () => void store.dispatch(setLittleBrowser(null)),
};

/** Opens a page in the little browser if the current account has no Browser tab. Returns `false` if it has one. */
export function openWithoutTab(url: string): boolean {
  const state = store.getState();
  if (selectHomeTabs(state).includes('Browser')) return false;
  LittleBrowser.open(url, { sessionRequired: !selectIsViewOnly(state) });
  return true;
}
