import { openWithoutTab } from 'app/core/links/LittleBrowser';
import { Navigate } from 'app/core/navigation/rootNavigate';
import { store } from 'app/core/store/access';
import appLabels from 'app/design-system/labels/appLabels';
import type { SiteReport } from '../rules/siteRecords';
import { BrowserServices } from './BrowserServices';
import { browserActions } from './browserSlice';

const getOwner = (): string => store.getState().auth.currentAccount?.address ?? '';

const label = appLabels.browser;

/** What other screens use of the browser. Bookmarks and history are those of the current account. */
export const Browser = {
  mark(data: SiteReport): void {
    const { bookmarks } = store.getState().browser;
    store.dispatch(browserActions.addBookmark({ account: getOwner(), data }));
    // An invalid site isn't added.
    if (store.getState().browser.bookmarks === bookmarks) return;
    Toast.arise({ content: label.bookmarkAdded, intent: 'success' });
  },
  unmark(removeId: string): void {
    store.dispatch(browserActions.removeBookmark({ account: getOwner(), removeId }));
    Toast.arise({ content: label.bookmarkRemoved });
  },
  addToHistory: (data: SiteReport) =>
    void store.dispatch(browserActions.upsertAccountHistory({ account: getOwner(), data })),
  updateHistory: (data: SiteReport) =>
    void store.dispatch(browserActions.updateAccountHistory({ account: getOwner(), data })),
  removeHistory: (removeId: string) =>
    void store.dispatch(browserActions.removeAccountHistory({ account: getOwner(), removeId })),
  clearHistories: () => void store.dispatch(browserActions.clearAccountHistory(getOwner())),
  home(): void {
    BrowserServices.backToHome();
    Navigate.home({ screen: 'Browser' });
  },
  /** Opens a page in the browser, from any screen. */
  show(url: string, options?: Parameters<typeof BrowserServices.openInNewTab>[1]): void {
    if (openWithoutTab(url)) return;
    // The tab opens first, so that its page loads during the transition to the screen.
    BrowserServices.openInNewTab(url, options);
    Navigate.home({ screen: 'Browser' });
  },
  /** Closes the tab in front by default. */
  close(tabId = BrowserServices.activeTab()): void {
    if (tabId) BrowserServices.close(tabId);
  },
  clearTabs: () => BrowserServices.clearAllTabs(),
  openInNewTab: BrowserServices.openInNewTab,
  openInBackgroundTab: BrowserServices.openInBackgroundTab,
};
