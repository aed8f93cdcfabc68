import { createAction } from '@reduxjs/toolkit';
import { selectHomeTabs } from 'app/core/navigation/homeTabs';
import { store } from 'app/core/store/access';
import { selectIsViewOnly } from 'app/core/store/selectIsViewOnly';
import appLabels from 'app/design-system/labels/appLabels';
import { isValidHttpUrl } from 'app/platform/webView/isValidHttpUrl';

export interface LittleBrowserRequest {
  initialUri: string;
  /** Whether it can shrink to its upper bar. */
  minimizeable?: boolean;
  /** Whether the page may talk to the wallet. */
  sessionRequired?: boolean;
}

export const setLittleBrowser = createAction<LittleBrowserRequest | null>(
  'browser/setLittleBrowser',
);

/** A browser for one page, over whatever screen shows. It has no tabs. */
export const LittleBrowser = {
  /** Takes the place of a page that it shows already. */
  open(initialUri: string, options: Omit<LittleBrowserRequest, 'initialUri'> = {}): void {
    if (isValidHttpUrl(initialUri)) store.dispatch(setLittleBrowser({ ...options, initialUri }));
    else {
      Toast.arise({ content: appLabels.browser.invalidUrl, intent: 'warning' });
      LittleBrowser.close();
    }
  },
  close: () => void store.dispatch(setLittleBrowser(null)),
};

/** Opens a page over the screen when the current account has no Browser tab. False says that it has one. */
export function openWithoutTab(url: string): boolean {
  const state = store.getState();
  if (selectHomeTabs(state).includes('Browser')) return false;
  LittleBrowser.open(url, { sessionRequired: !selectIsViewOnly(state) });
  return true;
}
