import { createAction } from '@reduxjs/toolkit';
import { store } from 'app/core/store/access';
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
